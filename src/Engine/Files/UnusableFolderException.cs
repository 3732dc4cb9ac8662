namespace Kestova.Engine;

/// <summary>A folder that the program needs can't be made, read or written. The message is fit to show to the player.</summary>
public sealed class UnusableFolderException(string folder, Exception reason, string? message = null)
    : IOException(message ?? $"The folder {folder} can't be used: {reason.Message}", reason)
{
    /// <summary>Nothing is wrong with the folder, but another running game has it.</summary>
    public bool IsInUse { get; init; }
}
