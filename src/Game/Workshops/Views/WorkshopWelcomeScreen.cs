using Kestova.Game.Activities;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Invites the player into a workshop, with its picture and the best of its rewards.</summary>
public sealed class WorkshopWelcomeScreen : ActivityScreen
{
    /// <summary>The layout that also shows the variant's description and tip, in its own text styles.</summary>
    const string DetailedLayout = "WorkshopWelcomeScreen2";

    public WorkshopWelcomeScreen(Activity activity) : base(activity)
    {
        var workshop = activity.wsData;
        var (look, isDetailed) = (workshop.ToLook(), workshop.welcomeScreen == DetailedLayout);
        var button = activity.status is Activity.Status.InProgress ? "ui_continue" : "ui_jobs_button_start";
        Frame = Column(
            look,
            BuildKeyArt(workshop.popupKeyArtSprite, look),
            Text(isDetailed ? workshop.welcomeScreenDes : "", Theme.Body, workshop.descriptionStyle),
            Text("ui_jobs_rewards", Theme.Heading, isDetailed ? workshop.subTitleStyle : ""),
            QuestsRewardElement.Tray(WorkshopsManager.GetBestRewardsForWorkshop(activity)),
            Text(isDetailed ? workshop.welcomeScreenTip : "", Theme.Faint, workshop.badgeTextStyle),
            TimeLeft(),
            PopupParts.Continue(MergeLocalization.Localized(button), Confirm));
        if (isDetailed) Frame.Find("Ribbon")!.GetBelow<Label>()!.ApplyStyleForDoubleFonts(workshop.titleBaseStyle, workshop.titleOutlineStyle);
    }

    /// <summary>The ribbon's colour stands in for the picture until that has been downloaded.</summary>
    public static Node BuildKeyArt(string picture, ActivityLook look) => new("Key art", Layout.Top(400, 10))
    {
        new Panel(Surfaces.Card with { Top = look.Ribbon.Top, Bottom = look.Ribbon.Bottom }),
        new Node("Window", Layout.Fill(6, 6, 6, 16))
        {
            new Mask(34),
            new Node("Picture", Layout.Fill()) { ActivityLook.Load(picture, new((Sprite?)null) { FitMode = FitMode.Cover }) },
        },
        look.BuildMedallion(Layout.At(0, 0, 210, 210).Move(30, 44)),
    };

    /// <summary>Left out when there is no key.</summary>
    static Node Text(string key, TextStyle usual, string style)
    {
        var label = new Label(usual, key.Length > 0 ? MergeLocalization.Localized(key) : default(LocalizedText));
        label.ApplyStyleForSingleStyleText(style);
        var row = PopupParts.Text(label);
        row.Active = key.Length > 0;
        return row;
    }
}
