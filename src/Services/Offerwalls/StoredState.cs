using System.Text.Json;

namespace Kestova.Services;

/// <summary>What a local service remembers between runs, in a file of its own, as a real one does on its server.</summary>
sealed class StoredState<T>(string name) where T : class, new()
{
    public T Value
    {
        get
        {
            if (field is not null) return field;
            using var file = Open();
            return field = file.Read(Parse) ?? new();
        }
        set
        {
            using var file = Open();
            file.Write(JsonSerializer.SerializeToUtf8Bytes(field = value));
        }
    }

    SafeFile Open() => new(Stage.Current.Folders.Data, name);

    static T Parse(byte[] content)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(content) ?? throw new InvalidDataException("The file is empty.");
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException(exception.Message, exception);
        }
    }
}
