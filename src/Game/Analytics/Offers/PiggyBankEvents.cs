namespace Kestova.Analytics;

/// <summary>Which piggy bank a report is about.</summary>
/// <param name="ChainIndex">From 0.</param>
public sealed record PiggyBankStep(int ChainIndex, int CycleNumber, string LotId);

public static class EventPiggyBankCommonMethods
{
    const string Key = "EVENT_PIGGY_BANK_INTERACT_viewingNumber";

    /// <summary>How often the piggy bank's popup was shown since its last purchase.</summary>
    public static int viewingNumber { get => DataStorage.GetInt(Key, true, 0); set => DataStorage.SetInt(Key, value, true); }
}

public static class EventPiggyBankMilestoneFill
{
    /// <summary>Reports the marks that one collection has crossed. One that fills the bank exactly reports only that.</summary>
    public static void TrySend(PiggyBankStep step, int milestone, int fullCapacity, int previousValue, int currentValue)
    {
        if (previousValue < milestone && currentValue >= milestone && currentValue != fullCapacity) Send(step, 1);
        if (previousValue < fullCapacity && currentValue >= fullCapacity) Send(step, 2);
    }

    static void Send(PiggyBankStep step, int milestone) => Analytics.Report(() => new("piggy_bank_milestone_fill")
    {
        data =
        {
            [Analytics.KEY_SESSION_ID] = "",
            ["cycle_number"] = step.CycleNumber,
            ["chain_step"] = step.ChainIndex + 1,
            ["lot_id"] = step.LotId,
            ["milestone"] = milestone,
        },
    });
}

public static class EventPiggyBankPurchase
{
    /// <summary>Also starts the count of viewings anew.</summary>
    public static void Send(PiggyBankStep step, int collected)
    {
        Analytics.SendEvent(new("piggy_bank_purchase")
        {
            data =
            {
                ["amount_of_coins"] = collected,
                ["chain_step"] = step.ChainIndex + 1,
                ["cycle_number"] = step.CycleNumber,
                ["lot_id"] = step.LotId,
                ["viewing_number"] = EventPiggyBankCommonMethods.viewingNumber,
            },
        });
        EventPiggyBankCommonMethods.viewingNumber = 0;
    }
}
