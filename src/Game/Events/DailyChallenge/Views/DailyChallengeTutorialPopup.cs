/*
 * Stacks three rule cards and a continue button in one column, where both the frame and the button
 * close the popup through Dismiss.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>The rules of the daily challenge in three pictures.</summary>
public sealed class DailyChallengeTutorialPopup : FramedPopup
{
    public DailyChallengeTutorialPopup() => Frame = PopupFrame.Column(Localized("ui_rules_title"), Dismiss,
        BuildRule("⭐", "ui_dc_rule_1"),
        BuildRule("daily challenge", "ui_dc_rule_2"),
        BuildRule("challenge chest", "ui_dc_rule_3"),
        PopupParts.Continue(Localized("ui_continue"), Dismiss));

    /// <summary>
    /// The picture covers 24 to 194 from the left and the text starts at 224, which leaves a gap of
    /// 30.
    /// </summary>
    static Node BuildRule(string picture, string textKey) => new("Rule", Layout.Top(220, 10))
    {
        new ReadingOrder(),
        new Panel(Surfaces.LightCell),
        new Node("Picture", Layout.Left(170, 24).Move(24, 0)) { new Picture(picture) },
        new Node("Text", Layout.Fill(224, 14, 24, 14)) { new Label(Theme.Body, Localized(textKey)) { Lines = 0, Align = new(0, 0.5f) } },
    };
}
