using System.IO.Compression;

namespace Kestova.Game.Content;

/// <summary>Writes what servers send. Names and sizes come from outside, so neither is trusted. Any thread may call it.</summary>
static class DownloadFiles
{
    const long MaxUnpackedBytes = 256_000_000;
    const int MaxEntries = 10_000;

    /// <summary>Whether the name is that of a file directly in a folder, on every system.</summary>
    public static bool IsPlainName(string name) =>
        name is [.., not ('.' or ' ')] && !name.Any(static sign => sign is '/' or '\\' or ':' || char.IsControl(sign));

    /// <summary>Whether the name, which may have folders in it, stays below the folder that it is joined to.</summary>
    public static bool StaysInside(string name) => name.Split('/').All(IsPlainName);

    /// <summary>The old file is whole until the new one is.</summary>
    public static void Replace(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var next = $"{path}.{Environment.CurrentManagedThreadId}.next";
        File.WriteAllBytes(next, content);
        File.Move(next, path, overwrite: true);
    }

    /// <summary>Fills the folder anew with the files of a zip archive and gives their names. A failure leaves no folder.</summary>
    /// <exception cref="InvalidDataException">The archive is damaged, empty or too large, or a name leads out of the folder.</exception>
    public static string[] Unzip(byte[] zip, string folder)
    {
        using var archive = new ZipArchive(new MemoryStream(zip));
        ZipArchiveEntry[] files = [.. archive.Entries.Where(static entry => !entry.FullName.EndsWith('/'))];
        if (files.Length is 0 or > MaxEntries) throw new InvalidDataException($"The archive has {files.Length} files.");
        if (files.FirstOrDefault(static file => !StaysInside(NameOf(file))) is { } stray)
        {
            throw new InvalidDataException($"The archive's file '{stray.FullName}' would lie outside its folder.");
        }

        if (files.Sum(static file => (double)(ulong)file.Length) > MaxUnpackedBytes) throw TooLarge();

        DeleteFolder(folder);
        try
        {
            // The sizes that the archive states may be lies.
            var room = MaxUnpackedBytes;
            foreach (var file in files) Extract(file, Path.Combine(folder, NameOf(file)), ref room);
            return [.. files.Select(NameOf)];
        }
        catch
        {
            DeleteFolder(folder);
            throw;
        }
    }

    public static void DeleteFolder(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }

    /// <summary>Some archivers write "./" before every name.</summary>
    static string NameOf(ZipArchiveEntry file) => file.FullName is ['.', '/', .. var rest] ? rest : file.FullName;

    static void Extract(ZipArchiveEntry file, string path, ref long room)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var source = file.Open();
        using var target = File.Create(path);
        Span<byte> block = stackalloc byte[4096];
        while (source.Read(block) is > 0 and var count)
        {
            if ((room -= count) < 0) throw TooLarge();
            target.Write(block[..count]);
        }
    }

    static InvalidDataException TooLarge() => new($"The archive unpacks to more than {MaxUnpackedBytes / 1_000_000} MB.");
}
