/*
 * Pairs the type of place where a gain happened with its specific source, so both travel together.
 * The longer constructor derives them from the interface state: TypeOf gives the type, and a
 * switch picks one of the three candidate sources.
 */
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Where a gain comes from; passed along with the amount.</summary>
public sealed record EnumCurrencySourceDataContainer(EnumCurrencySourceType sourceType, EnumCurrencySource source)
{
    /// <summary>Picks the source that matches the field where the gain happened.</summary>
    public EnumCurrencySourceDataContainer(
        EnumCurrencySource mainSource,
        EnumCurrencySource questSource,
        EnumCurrencySource workshopSource,
        GameplayInterfaceState state)
        : this(TypeOf(state), state switch
        {
            GameplayInterfaceState.Main => mainSource,
            GameplayInterfaceState.Workshop => workshopSource,
            _ => questSource,
        })
    {
    }

    public EnumCurrencySourceDataContainer() : this(EnumCurrencySourceType.Unknown, EnumCurrencySource.Unknown) =>
        Log.Warning("Using default EnumCurrencySourceDataContainer should be replaced!");

    /// <summary>
    /// For a quest the type depends on the field group that is current when the container is built,
    /// so build it before the field changes. A state other than these three throws.
    /// </summary>
    static EnumCurrencySourceType TypeOf(GameplayInterfaceState state) => state switch
    {
        GameplayInterfaceState.Main => EnumCurrencySourceType.GameField,
        GameplayInterfaceState.Workshop => EnumCurrencySourceType.Workshop,
        GameplayInterfaceState.Quest => Converter.FieldTypeToSourceType(GameplayInterfaceManager.currentFieldGroup),
        _ => throw new ArgumentOutOfRangeException(nameof(state), state, null),
    };
}
