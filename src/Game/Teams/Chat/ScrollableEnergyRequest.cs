/*
 * Shows a request with its progress and lets other members answer it. A press goes from the view
 * through `Help` to the controller's `SendEnergy`; the element redraws at once, and again if the
 * call fails. `UpdateValues` reads the message anew and also serves `MyTeamChat` when the channel
 * reports a change.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>A member's request for energy. Everybody else can help once, and earns coins for it.</summary>
sealed class ScrollableEnergyRequest(ISocialMessage message, ChatAuthor author, EnergyRequestData data, SocialController controller)
    : ScrollableListElement<EnergyRequestView>, IChatEntry
{
    const int MaxFlyingCoins = 10;

    bool isUpdating;

    public ISocialMessage message { get; } = message;

    /// <summary>
    /// Either source is enough to block the button: help that the controller knows of, or the
    /// player's id among the responses.
    /// </summary>
    bool CanHelp => !controller.HasSentHelp(message.id) && !data.responses.Contains(controller.socialUser?.userId ?? "");

    /// <summary>Reads the changed message.</summary>
    public void UpdateValues()
    {
        // Text that can't be parsed keeps the last readable data.
        data = EnergyRequestData.Parse(message.content.message) ?? data;
        // Raised only around `Refresh`, so that `Fill` animates the bar for a change and sets it
        // directly when the row is filled for another reason.
        isUpdating = true;
        Refresh();
        isUpdating = false;
    }

    /// <summary>
    /// The extra 40 make room for the computer mark below the title.
    /// </summary>
    protected internal override float GetHeight(float width) => author.IsComputer ? 290 : 250;

    protected override EnergyRequestView BuildView() => new();

    protected override void Fill(EnergyRequestView view) => view.Show(author, data, CanHelp ? Help : null, animates: isUpdating);

    void Help(Vector2 buttonPosition)
    {
        controller.SendEnergy(data, message, (coins, result) =>
        {
            if (result.succeed)
            {
                // The number of flying coins is capped: of 25 coins 10 fly, of 4 all 4.
                FlyingCurrency.CreateAndFlyCanvas(
                    ConsumableType.coins, buttonPosition, null, 0, Math.Min(coins, MaxFlyingCoins),
                    CurrencyManager.instance.coinsSystem.UpdateAfterSilentAddition, EnumCurrencySourceType.Unknown);
                return;
            }

            UpdateValues();
            Alert(result.IsConnectionFailure() || !controller.chat.IsLive ? AlertType.socialGenericError : AlertType.socialMemberAlreadyHelped);
        });
        // Doesn't wait for the answer, so `CanHelp` is asked again as soon as the sending has
        // begun.
        UpdateValues();
    }
}

sealed class EnergyRequestView : Component
{
    const float ButtonWidth = 270, BarLeft = 140;

    readonly ChatBubble bubble = new();
    readonly Label title = Plain(Theme.Number), mark = new(Theme.Faint, new(ComputerMark));
    readonly ProgressBar progress = new();
    readonly Node bar;
    readonly TwoStateAButton helpBtn;
    Action<Vector2>? help;
    Tween? filling;

    public EnergyRequestView()
    {
        // The lambda reads `helpBtn` only when pressed, by which time the constructor has assigned
        // it.
        helpBtn = new(Text("ui_clubs_chat_reuest_enegry_button"), Surfaces.Go, ButtonRole.Continue, () => help?.Invoke(helpBtn!.Node.WorldCenter));
        bar = new("Helps") { progress };
        bubble.Body.Add(Line(title, Layout.Top(70, 34).Move(0, -18)));
        bubble.Body.Add(Line(mark, Layout.Top(48, 34).Move(0, -82)));
        bubble.Body.Add(new Node("Progress", Layout.Bottom(116, 26).Move(0, 34))
        {
            Icon(new("energy"), Layout.At(0, 0.5f, 116, 116)),
            bar,
            new Node("Help", Layout.Right(ButtonWidth)) { helpBtn },
        });
    }

    /// <param name="onHelp">Gets the place of the button; none when the player has helped already.</param>
    public void Show(ChatAuthor author, EnergyRequestData request, Action<Vector2>? onHelp, bool animates)
    {
        bubble.Show(author);
        title.LocalizedText = Text(author.IsPlayer ? "ui_clubs_chat_reuest_enegry_2" : "ui_clubs_chat_reuest_enegry", author.Name);
        mark.On = author.IsComputer;
        (help, helpBtn.Node.Active, helpBtn.interactable) = (onHelp, !author.IsPlayer, onHelp is not null);

        // Without the cast, 2 of 5 would be 0 by integer division instead of 0.4.
        var share = request.responses.Count / (float)request.maxResponses;
        // The player's own request has no help button, so its bar runs to 10 from the edge; for
        // others it stops at 270 + 26 = 296.
        bar.Layout = Layout.Fill(BarLeft, 26, author.IsPlayer ? 10 : ButtonWidth + 26, 26);
        progress.Text = $"{request.responses.Count}/{request.maxResponses}";
        // A tween still running from an earlier change would otherwise go on writing over the new
        // value.
        filling?.Stop();
        if (animates) filling = progress.FillTo(share, 0.3f).Ease(Ease.InOutCirc);
        else progress.Value = share;
    }

    protected override void Created() => Node.Add(bubble.Node);
}
