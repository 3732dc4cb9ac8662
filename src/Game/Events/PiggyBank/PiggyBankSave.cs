namespace Kestova.Game.Events;

/// <summary>Where the player is in the chain of piggy banks. A chain keeps the configuration that it began with.</summary>
public sealed class PiggyBankSave : ISerializableToJson
{
    public const string SAVE_KEY = "piggy_bank_states_SAVE_KEY";

    public ConfigPiggyBank config = new();
    public int collectedEnergy;
    public int lastAnimatedEnergyCount;

    /// <summary>-1 before the first piggy bank.</summary>
    public int currentChainIndex = -1;

    /// <summary>The piggy banks started since the last purchase.</summary>
    public int cycleNumber;

    public bool isStateInProgress;
    public string? startCoolDownDateTime;
    public string? endStateDateTime;

    public static PiggyBankSave? Read() => DataStorage.GetObject<PiggyBankSave>(SAVE_KEY, JsonUtil.SerializerMode.Default, false);

    public void Write()
    {
        DataStorage.SetObject(SAVE_KEY, this, false);
        DataStorage.Save(false);
    }
}
