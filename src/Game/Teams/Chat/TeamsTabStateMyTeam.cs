using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The screen of a member: the team's chat, with a field to write in and the button that asks for energy.</summary>
public sealed class TeamsTabStateMyTeam : TeamsTabState
{
    const float HeaderHeight = 176, InputHeight = 124, Gap = 18, AskWidth = 330;

    /// <summary>The field grows up to three lines, which is as many as a message may have.</summary>
    const float HighestInput = 248;

    /// <summary>The seconds between two attempts to get the chat back.</summary>
    const int RetrySeconds = 3;

    readonly Picture logoImg = new(TeamLogos.Names[0]);
    readonly Label teamName = Plain(Theme.Heading), teamSize = new(Theme.Faint);
    readonly CheckedField input = new(
        "ui_clubs_chat_placeholder", TextRule.ChatMessage, Layout.Fill(AskWidth + Gap, 0, InputHeight + Gap, 0), wraps: true, endsWithEnter: true);

    readonly SocialController controller;
    readonly Node content, tray, inputRow, sendButton;
    readonly TeamsTryAgain noConnection;
    bool isSending;

    /// <summary>The team for which the player has written what stands in the field.</summary>
    ISocialTeam? addressee;

    /// <summary>What failed to be sent as far as the game knows. It may have arrived all the same.</summary>
    string unanswered = "";

    public TeamsTabStateMyTeam(SocialController controller)
    {
        this.controller = controller;
        sendButton = new("Send", Layout.At(1, 0, InputHeight, InputHeight))
        {
            new Panel(Surfaces.Other),
            new Button(Send),
            Icon(new("✉️"), Layout.Fill(20, 14, 20, 26)),
        };
        input.Field.Ended += how =>
        {
            if (how is EditEndReason.Done) Send();

            // After a press on the button the player goes on writing, also after the second one of a double click.
            else if (Stage.Pointer.WentDown && Stage.Pointer.IsOver(sendButton)) input.Field.Write();
        };
        input.Field.Changed += _ => FitInput();
        input.Field.Style = TextInputPanel.Style with { Padding = new(32, 30) };
        tray = Tray(controller.chat.list, default);
        inputRow = new("Input")
        {
            new ReadingOrder(),
            new Node("Ask for energy", Layout.At(0, 0, AskWidth, InputHeight)) { new RequestEnergyButtonView(controller.energyRequestBtnController) },
            input.Node,
            sendButton,
        };
        content = new("Content", Layout.Fill(0, HeaderHeight + Gap, 0, 0)) { tray, inputRow };
        Node.Add(BuildHeader());
        Node.Add(content);
        noConnection = new(Node);
        controller.chat.OwnMessageArrived += text =>
        {
            if (text == unanswered) TakeOut(text);
        };
    }

    public override string TitleKey => "ui_clubs_myclub_header";

    protected override void Enabled()
    {
        input.Reset(controller.team == addressee ? input.Text : "");
        addressee = controller.team;
        FitInput();
        controller.MembersChanged += SetTeamInformation;
        SetTeamInformation();
        Run(WatchConnection());
    }

    protected override void Disabled() => controller.MembersChanged -= SetTeamInformation;

    Node BuildHeader() => new("Team info", Layout.Top(HeaderHeight))
    {
        new ReadingOrder(),
        new Panel(Surfaces.Card),
        new Button(ShowTeamInfo),
        Icon(logoImg, Layout.At(0, 0.5f, 144, 144).Move(24, 4)),
        Line(teamName, Layout.Fill(190, 18, 140, 84)),
        Line(teamSize, Layout.Fill(190, 92, 140, 30)),
        InfoSign.Build(Layout.At(1, 0.5f, 84, 84).Move(-34, 4)),
    };

    void FitInput()
    {
        var height = Math.Clamp(input.Field.FullHeight, InputHeight, HighestInput);
        (inputRow.Layout, tray.Layout) = (Layout.Bottom(height), Layout.Fill(0, 0, 0, height + Gap));
    }

    void SetTeamInformation()
    {
        if (controller.team is not { } team) return;
        (logoImg.Sprite, teamName.Text, teamSize.Text) = (TeamLogos.Load(team.avatar), team.name, MemberCount(team));
    }

    void ShowTeamInfo()
    {
        if (controller.team is not { } team) return;
        EventInteractsSocialAfter.SendTeamInfo();
        controller.SwitchToTeamInfo(team);
    }

    /// <summary>The text stays in the field until the server has it, so that a failure loses nothing.</summary>
    void Send()
    {
        if (!ProfileStorage.showChatMessagesSettings)
        {
            Alert(AlertType.socialChatSwitch);
            return;
        }

        if (isSending || !input.Validate()) return;

        var text = input.Text;
        isSending = true;
        input.Field.Write();
        controller.SendMessageInChat(text, result =>
        {
            isSending = false;
            if (!result.succeed)
            {
                unanswered = text;
                Alert(AlertType.socialGenericError);
                return;
            }

            TakeOut(text);
            controller.chat.ScrollToNewest();
        });
    }

    void TakeOut(string sent)
    {
        unanswered = "";
        if (input.Text.StartsWith(sent, StringComparison.Ordinal)) input.Reset(input.Text[sent.Length..]);
    }

    /// <summary>Says so when the chat has been away for a second, and brings it back by itself.</summary>
    IEnumerator<Wait> WatchConnection()
    {
        while (true)
        {
            content.Active = true;
            noConnection.Hide();
            yield return Wait.Until(() => !controller.chat.IsLive);
            yield return Wait.RealSeconds(1);
            if (controller.chat.IsLive) continue;

            content.Active = false;
            noConnection.Show(new(ResultCode.FailureInternet), controller.UpdateLettersAndTeamStates);
            while (!controller.chat.IsLive)
            {
                controller.UpdateLettersAndTeamStates();
                var next = Stage.Clock.RealTime + RetrySeconds;
                yield return Wait.Until(() => controller.chat.IsLive || Stage.Clock.RealTime >= next);
            }

            controller.UpdateLettersAndTeamStates();
        }
    }
}
