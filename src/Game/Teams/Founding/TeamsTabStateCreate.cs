/*
 * Collects a team's name, crest, description and terms, takes the price and asks the server to
 * found it. Create checks the input and the player's name, then reserves the gems; Send waits
 * until that is saved before it calls the server. End receives the result and either spends the
 * reserve or hands over to Fail. The form is locked from Send to End.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The form with which a player founds a team, for gems.</summary>
public sealed class TeamsTabStateCreate : TeamsTabState
{
    const float LOADING_TIMEOUT = 60;

    readonly CheckedField teamName = new("ui_clubs_team_name", TextRule.TeamName, Layout.Top(120));
    readonly CheckedField description = new("ui_clubs_description", TextRule.Description, Layout.Top(220), wraps: true);
    readonly Picture teamLogo = new(TeamLogos.Names[0]);
    readonly TeamTerms terms = new();
    readonly LoadingIndicator loadingIndicator = new();
    readonly Group form = new();
    readonly SocialController controller;
    /// <summary>
    /// Read once, so that the amounts reserved, spent and refunded agree even if the configuration
    /// changes in between.
    /// </summary>
    readonly int price;

    public TeamsTabStateCreate(SocialController controller)
    {
        this.controller = controller;
        price = controller.config.NewTeamPrice;
        // A random crest is drawn here and not in Show, so the player's choice outlasts a visit to
        // another section.
        Logo = TeamLogos.Names[Stage.RandomSource.Range(0, TeamLogos.Names.Count)];
        Node.Add(new Node("Form", Layout.Top(0))
        {
            new Panel(Surfaces.Popup),
            new Column { Spacing = 28, Padding = new(0, 48, 0, 64) },
            new Fit(width: false),
            form,
            new Node("Logo", Layout.Top(260))
            {
                new Row { Spacing = 40 },
                Icon(teamLogo, Layout.Size(260, 260)),
                Buttons.Text(Text("ui_clubs_logo"), Surfaces.Other, Layout.Size(460, 124), ChooseLogo),
            },
            Inset(teamName.Node),
            Inset(description.Node),
            Inset(terms.Node),
            PopupParts.Buy(price > 0 ? Cost.Gems(price) : Cost.Free, Create, Text("ui_clubs_create")),
        });
    }

    /// <summary>While the server is asked, the player can't switch to another section.</summary>
    public override bool AnimationInProgress => base.AnimationInProgress || !form.Interactable;

    string Logo { get; set => (field, teamLogo.Sprite) = (value, TeamLogos.Load(value)); }

    public override void Show()
    {
        base.Show();
        teamName.Reset();
        description.Reset();
        (terms.IsOpen, terms.LevelRequired) = (true, 0);
    }

    public override void Hide()
    {
        // Reports an attempt given up after a failed check. The name's failure goes before the
        // description's.
        if ((teamName.Failure ?? description.Failure) is { } failure) EventEnterNameFailure.Send(teamName.Text, "team", TeamsPlacement.Tab, failure);
        base.Hide();
    }

    /// <summary>
    /// Gives the row side margins of 56 and keeps the height it had.
    /// </summary>
    static Node Inset(Node row)
    {
        row.Layout = Layout.Top(row.Layout.SizeDelta.Y, 56);
        return row;
    }

    void ChooseLogo() => controller.ChooseLogo(Logo, chosen => Logo = chosen);

    void Create()
    {
        if (!teamName.Validate() || !description.Validate() || !controller.CheckConnection()) return;

        // The last attempt may have founded a team after all, and would then be paid twice.
        if (controller.HasUnansweredPrice)
        {
            // Nothing is paid or sent on this path. The connection code makes Fail settle the
            // earlier price by the account.
            Fail(new(ResultCode.FailureInternet));
            return;
        }

        // The input is copied before the steps that wait, so all of them work with what was
        // checked. Without a user name the attempt ends before any payment.
        var draft = new TeamDraft(teamName.Text, Logo, description.Text, terms.IsOpen, terms.LevelRequired);
        controller.CheckUserNameCreated(hasName =>
        {
            if (hasName) ReservedGems.Reserve(price, isPaid => Send(draft, isPaid));
        });
    }

    void Send(TeamDraft draft, bool isPaid)
    {
        if (!isPaid) return;

        form.Interactable = false;
        loadingIndicator.HideAndShow(Node, LOADING_TIMEOUT);
        // The request leaves only after the reserve is on the disk. Otherwise a game closed right
        // now could lose the price without a trace. If saving fails, no team is requested and the
        // attempt ends as failed.
        DataStorage.WhenSaved(() => controller.CreateTeam(draft, (result, _) => End(result)), () => End(new(ResultCode.Unknown)));
    }

    /// <summary>
    /// With a price of 100, Reserve has taken 100 gems and noted 100. Success only removes the
    /// note, while a refund returns the gems and removes it.
    /// </summary>
    void End(Result result)
    {
        form.Interactable = true;
        loadingIndicator.Hide();
        if (result.succeed) ReservedGems.Spend(price);
        else Fail(result);
    }

    void Fail(Result result)
    {
        // After a connection failure the team may exist, and a refund would give it away for free,
        // so the account decides. Any other failure returns the gems at once.
        if (result.IsConnectionFailure()) controller.SettleByAccount(price);
        else ReservedGems.Refund(price);
        // A refusal by the server's validation is shown as a taken name. It is the player's to
        // solve, so it isn't logged, and neither are connection failures.
        var isNameTaken = result.code is ResultCode.FailureValidationServer;
        Alert(isNameTaken ? AlertType.socialTeamNameAlreadyTaken : AlertType.socialGenericError);
        if (!isNameTaken && !result.IsConnectionFailure()) Log.Error($"not created {result}");
    }
}
