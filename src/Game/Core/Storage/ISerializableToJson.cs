namespace Kestova.Game.Core;

/// <summary>A record that the store keeps as JSON.</summary>
public interface ISerializableToJson
{
    JsonUtil.SerializerMode mode => JsonUtil.SerializerMode.Default;

    /// <summary>Called before the record is written.</summary>
    void PreSerialize()
    {
    }

    /// <summary>Called after it was read.</summary>
    void PostDeserialize()
    {
    }
}
