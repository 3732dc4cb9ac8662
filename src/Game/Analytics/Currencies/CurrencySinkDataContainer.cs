/*
 * Describes a purchase for the reports: what triggered it, what it paid for and where. The longer
 * constructor reads the open field from GameplayInterfaceManager and picks the matching sink and
 * type, so it must run while the player is still on that field.
 */
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>What a currency is spent on and why; passed along with the price.</summary>
public readonly record struct CurrencySinkDataContainer(EnumNotEnoughTrigger trigger, EnumCurrencySink source, EnumCurrencySinkType sourceType)
{
    /// <summary>Picks the sink that matches the open field.</summary>
    public CurrencySinkDataContainer(EnumNotEnoughTrigger trigger, EnumCurrencySink mainSource, EnumCurrencySink questSource, EnumCurrencySink workshopSource)
        : this(trigger, SinkOf(mainSource, questSource, workshopSource), CurrentType)
    {
    }

    /// <summary>
    /// SinkOf is evaluated first in the constructor and throws for unlisted states, so there the
    /// last case is reached only for a quest field.
    /// </summary>
    static EnumCurrencySinkType CurrentType => GameplayInterfaceManager.state switch
    {
        GameplayInterfaceState.Main => EnumCurrencySinkType.GameField,
        GameplayInterfaceState.Workshop => EnumCurrencySinkType.Workshop,
        _ => Converter.FieldTypeToSinkType(GameplayInterfaceManager.currentFieldGroup),
    };

    /// <summary>
    /// Unlike the type, the sink has no fallback: a state other than these three throws.
    /// </summary>
    static EnumCurrencySink SinkOf(EnumCurrencySink main, EnumCurrencySink quest, EnumCurrencySink workshop) => GameplayInterfaceManager.state switch
    {
        GameplayInterfaceState.Main => main,
        GameplayInterfaceState.Workshop => workshop,
        GameplayInterfaceState.Quest => quest,
        var state => throw new InvalidOperationException($"Nothing can be bought on the field {state}."),
    };
}
