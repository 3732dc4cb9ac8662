using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Announces doubled energy before the hand shows where it is switched on.</summary>
public sealed class EnergyConsumptionFtuePopup : FramedPopup
{
    public EnergyConsumptionFtuePopup()
    {
        Continue = PopupParts.Continue(MergeLocalization.Localized("ui_continue"), Dismiss);
        var flashes = new Node("Double energy", Layout.Top(300)) { Flash(-50), Flash(90) };
        var text = PopupParts.Text(Format("ui_energy_booster_popup_ftue_description"));
        Frame = PopupFrame.Column(MergeLocalization.Localized("ui_chest_item_energy"), Dismiss, flashes, text, Continue);
    }

    public Node Continue { get; }

    /// <summary>The texts mark their emphasis with {0} and {1}, and the energy icon with {2}.</summary>
    internal static LocalizedText Format(string key) =>
        MergeLocalization.Localized(key, "<color=#E0702A>", "</color>", "<sprite name=\"energy\">");

    static Node Flash(float x) => new("Flash", Layout.Size(300, 300).Move(x, 0))
    {
        new Picture("energy") { Touchable = false },
        IdleMotion.Breathe(0.05f, 0.05f),
    };
}
