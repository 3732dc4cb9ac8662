/*
 * Builds the nodes of the opened letter once and refills them for each letter or for the empty
 * mailbox. Both ways first decide whether the attachments and the button are seen, then call the
 * private Show, which divides the remaining height between picture and words. The click action
 * gets no letter, so the owner has to know which one is open.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Social;
using Kestova.Game.Ui;

namespace Kestova.Game.Mail;

/// <summary>The opened letter: its picture and words, what is attached, and its one button.</summary>
sealed class LetterSheet
{
    const float ButtonHeight = 140, Margin = 36, LargestPicture = 460;
    const float SmallestPicture = 130, TextRoom = 300;
    const float RewardsHeight = 190, TwoRowsHeight = 264;
    const int MaxInRow = 5;

    readonly Picture picture = new((Sprite?)null) { Touchable = false };
    readonly Label title = new(Theme.Heading) { Touchable = false };
    readonly Label body = new(Theme.Body) { Lines = 0, Align = new(0.5f, 1), Touchable = false };
    readonly ButtonFace face = new("", Surfaces.Go);
    readonly Node head, text, button;
    readonly Grid rewardsGrid = new(MaxInRow, RewardIcon.Size.SizeDelta) { Spacing = 12 };
    readonly Node rewards;

    public LetterSheet(Layout layout, Action click)
    {
        head = new("Picture") { new Node("Swaying", Layout.Fill()) { picture, IdleMotion.Sway(4) } };
        text = new("Text") { new Node("Title", Layout.Top(76)) { title }, new Node("Body", Layout.Fill(0, 84, 0, 0)) { body } };
        // Starts 194 above the bottom: the margin of 36, the button's 140 and a gap of 18. The sum
        // in Show(LetterLook) counts the same distances, so change them together.
        rewards = new("Rewards", Layout.Bottom(RewardsHeight, Margin).Move(0, ButtonHeight + 1.5f * Margin))
        {
            new Panel(Surfaces.LightCell) { Touchable = false },
            rewardsGrid,
        };
        button = new("Button", Layout.At(0.5f, 0, 460, ButtonHeight).Move(0, Margin)) { face, new Button(click) { Role = ButtonRole.Continue } };
        Node = new("Sheet", layout) { new Panel(Surfaces.Sheet), head, text, rewards, button };
    }

    public Node Node { get; }

    /// <summary>Where the attachments lie.</summary>
    public Node Rewards => rewards;

    public void Show(ILetter letter, LetterLook look)
    {
        var isInformation = LetterLook.IsInformation(letter);
        // Has to come before Show(look), as does the button's state, since both decide how much
        // room is left.
        ShowRewards(isInformation ? [] : LettersProcessor.RewardsOf(letter).Combine());
        button.Active = letter.kind is not LetterKind.Welcome;
        face.LocalizedText = MergeLocalization.Localized(isInformation ? "ui_mail_button_visit" : "ui_chest_button_claim");
        Show(look);
    }

    public void ShowEmpty()
    {
        // The sheet doesn't use the subject, so it can stay default below.
        rewards.Active = button.Active = false;
        Show(new("📭", default, MergeLocalization.Localized("ui_mail_empty_header"), MergeLocalization.Localized("ui_mail_empty_body")));
    }

    /// <summary>More than fit into one row take two, and get smaller.</summary>
    void ShowRewards(List<ItemPack> packs)
    {
        var rows = packs.Count > MaxInRow ? 2 : 1;
        // Rounds up: 7 packs make 2 rows of 4 columns, and no packs still give 1 column.
        var columns = Math.Max(1, (packs.Count + rows - 1) / rows);
        rewards.Height = rows == 2 ? TwoRowsHeight : RewardsHeight;
        var cell = RewardIcon.Size.SizeDelta;
        // Icons only ever shrink. 11 packs need 6 columns, so the scale is at most 5/6; with two
        // rows, each icon also has to fit into 264 / 2 - 12 = 120 of height.
        var scale = Math.Min(1, Math.Min(MaxInRow / (float)columns, (rewards.Height / rows - rewardsGrid.Spacing) / cell.Y));
        (rewardsGrid.Columns, rewardsGrid.Cell) = (columns, cell * scale);
        CommonRewardConverter.FillRewardElements(rewards, packs, Layout.Size(rewardsGrid.Cell.X, rewardsGrid.Cell.Y));
        rewards.Active = packs.Count > 0;
    }

    /// <summary>The picture and the words share the room that the attachments and the button leave.</summary>
    void Show(LetterLook look)
    {
        picture.Sprite = Stage.Current.Pictures[look.Picture];
        // Set for each letter, since the labels are reused and would otherwise keep the last
        // letter's setting.
        title.IsPlain = body.IsPlain = look.IsPlain;
        (title.LocalizedText, body.LocalizedText) = (look.Title, look.Body);
        var taken = Margin + (button.Active ? ButtonHeight + Margin / 2 : 0) + (rewards.Active ? rewards.Height + Margin / 2 : 0);
        // With a button and one row of rewards, 36 + 158 + 208 = 402 is taken. A sheet 1000 high
        // then gives a picture of 298, one 700 high the smallest, 130, at the cost of the words.
        var pictureSize = Math.Min(LargestPicture, Math.Max(Node.Height - taken - TextRoom, SmallestPicture));
        head.Layout = Layout.At(0.5f, 1, pictureSize, pictureSize).Move(0, -Margin);
        text.Layout = Layout.Fill(1.5f * Margin, Margin + pictureSize + 10, 1.5f * Margin, taken);
    }
}
