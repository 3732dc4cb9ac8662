using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Teams;

/// <summary>A text field that flashes red when editing ends with a text that its rule refuses.</summary>
sealed class CheckedField
{
    /// <summary>More than any rule allows, so that a long text is refused with a reason instead of being cut silently.</summary>
    const int Limit = 600;

    /// <summary>From the field's upper edge to the middle of an alert, which rises from there.</summary>
    const float AlertDistance = 90;

    static readonly Color warning = "#FF8C7E";

    readonly string placeholderKey;
    readonly TextRule rule;

    public CheckedField(string placeholderKey, TextRule rule, Layout layout, bool wraps = false, bool endsWithEnter = false)
    {
        (this.placeholderKey, this.rule) = (placeholderKey, rule);
        Field = new(TextInputPanel.Style) { Limit = Limit, IsMultiline = wraps, EndsWithEnter = endsWithEnter };
        Node = TextInputPanel.Build(Field, layout);
        Field.Ended += _ => FlashIfRefused();
    }

    public Node Node { get; }

    public TextField Field { get; }

    public string Text => Field.Text;

    /// <summary>The last check that failed, unless a later one has passed.</summary>
    public InputTextValidator.Result? Failure { get; private set; }

    /// <summary>Starts anew, with the hint in the current language.</summary>
    public void Reset(string text = "") => (Field.Text, Field.Placeholder, Failure) = (text, MergeLocalization.GetLocalization(placeholderKey), null);

    /// <summary>Says above the field why a text is refused, and lets the player go on writing.</summary>
    public bool Validate()
    {
        if (Check()) return true;

        var above = Node.WorldCenter + Vector2.TransformNormal(new(0, Node.Height / 2 + AlertDistance), Node.ToWorld);
        UIPoppingAlert.ShowMessage(Stage.Current.Screen.FromWorld(above), rule.AlertFor(Failure!.Value));
        Field.Write();
        return false;
    }

    bool Check()
    {
        Failure = rule.Check(Text) is var result and not InputTextValidator.Result.Valid ? result : null;
        return Failure is null;
    }

    void FlashIfRefused()
    {
        if (Text == "" || Check()) return;

        var sheet = Node.Get<Panel>()!;
        Stage.Current.Tweens.StopAll(sheet);
        sheet.Tint = Color.White;
        sheet.TintTo(warning, 0.2f).Loop(3, backAndForth: true).OnDone(() => sheet.TintTo(Color.White, 0.5f));
    }
}
