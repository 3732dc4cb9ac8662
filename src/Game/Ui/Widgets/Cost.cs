using System.Globalization;
using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>What a <see cref="PricedButton"/> asks for: its text, its colour and whether the click is a purchase.</summary>
public sealed record Cost(LocalizedText LocalizedText, PanelStyle Surface, ButtonRole Role = ButtonRole.Buy)
{
    const string FreeKey = "ui_shop_button_text_free";

    public static Cost Free => new(MergeLocalization.Localized(FreeKey), Surfaces.Go, ButtonRole.Continue);

    public static Cost Video => new(new(static () => $"<sprite name=\"🎬\"> {MergeLocalization.GetLocalization(FreeKey)}"), Surfaces.Other);

    public static Cost Gems(int amount) => Of(amount, "💎");

    /// <summary>Green, because a coin is hard to see on gold.</summary>
    public static Cost Coins(int amount) => Of(amount, "🪙") with { Surface = Surfaces.Go };

    /// <summary>An amount of any currency, by the name of its picture.</summary>
    public static Cost Of(int amount, string picture) =>
        new(string.Create(CultureInfo.InvariantCulture, $"{amount} <sprite name=\"{picture}\">"), Surfaces.Paid);

    /// <param name="price">As the store has formatted it, such as "1,99 €".</param>
    public static Cost Store(string price) => new(price, Surfaces.Go);
}
