using System.Globalization;
using System.Text.Json.Serialization;

namespace Kestova.Ads;

/// <summary>The records of the rules. Remote and stored keys keep their misspellings.</summary>
public static partial class Selvane
{
    public sealed class Config
    {
        /// <summary>Without one, every reading counts as a new version.</summary>
        public string? version = Stage.Current.Clock.UtcNow.ToString(CultureInfo.InvariantCulture);

        public Profile[]? profiles;

        internal Profile? Find(string name) => profiles?.FirstOrDefault(profile => profile.name == name);
    }

    public sealed class Profile
    {
        [JsonPropertyName("profile_name")]
        public string? name;

        public RuleAction[]? actions;

        internal IEnumerable<(RuleAction Action, Strategy Strategy)> Strategies =>
            from action in actions ?? [] from strategy in action.strategies ?? [] select (action, strategy);

        /// <summary>The bus calls a listener for all signals of a key, so each key is subscribed once.</summary>
        internal IEnumerable<string?> EntranceKeys => Strategies.Select(static rule => rule.Strategy.entranceSignal?.Split('?')[0]).Distinct();
    }

    public sealed class RuleAction
    {
        [JsonPropertyName("signal_success")]
        public string? signalSucces;

        [JsonPropertyName("signal_fail")]
        public string? signalFail;

        public Strategy[]? strategies;
    }

    /// <summary>Both conditions are formulas over the placeholders; an empty one never holds.</summary>
    public sealed class Step
    {
        public string? showConditions;

        /// <summary>When it holds, the strategy goes on to its next step.</summary>
        public string? completionConditions;
    }

    /// <summary>Walks through its steps, and refuses for good after the last one. Its place is stored on the device.</summary>
    public sealed class Strategy
    {
        [JsonPropertyName("entarnce_signal")]
        public string? entranceSignal;

        public Step[]? steps;

        /// <summary>Starts at its first step whenever its profile is applied.</summary>
        [JsonPropertyName("is_resettable")]
        public bool isResettable;

        string hash = "";

        string StepKey => $"RemoteAdConfig{hash}_currrentContainer";

        string AppearancesKey => $"RemoteAdConfig{hash}_currrentNumberOfAppearance";

        int currentContainer { get => DataStorage.GetInt(StepKey, true, 0); set => Store(StepKey, value); }

        int currentNumberOfAppearance { get => DataStorage.GetInt(AppearancesKey, true, 0); set => Store(AppearancesKey, value); }

        Step? CurrentStep => steps?.ElementAtOrDefault(currentContainer);

        internal void Apply(string keyBody, bool startsAnew)
        {
            hash = keyBody;
            if (!startsAnew && !isResettable) return;
            DataStorage.DeleteKey(StepKey);
            DataStorage.DeleteKey(AppearancesKey);
        }

        /// <summary>Counts an appearance if the conditions allow one. A condition that can't be read refuses it.</summary>
        internal bool TryAppear()
        {
            try
            {
                if (!CanAppear()) return false;
            }
            catch (FormatException exception)
            {
                Log.Error($"The ad rule for {entranceSignal} can't be read, so it refuses", exception);
                return false;
            }
            IncrementAppearance();
            return true;
        }

        static void Store(string key, int value)
        {
            DataStorage.SetInt(key, value, true);
            DataStorage.Save(false);
        }

        bool CanAppear()
        {
            if (CurrentStep is { } step && CheckConditions(step.completionConditions))
            {
                currentContainer++;
                currentNumberOfAppearance = 0;
            }
            return CurrentStep is { } current && CheckConditions(current.showConditions);
        }

        void IncrementAppearance()
        {
            currentNumberOfAppearance++;
            var conditions = CurrentStep?.showConditions + CurrentStep?.completionConditions;
            if (conditions.Contains(RepeatingTime, StringComparison.Ordinal)) ResetRepeatingSessionTimer();
        }

        bool CheckConditions(string? condition)
        {
            if (condition is null) throw new FormatException("A step lacks one of its two conditions.");
            return condition.Length > 0 && Formula.IsTrue(Fill(FillStringWithData(condition), "{#ofappearances}", currentNumberOfAppearance));
        }
    }
}
