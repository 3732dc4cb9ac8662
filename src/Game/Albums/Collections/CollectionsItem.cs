/*
 * Draws one entry of a chain as a cell that changes with the entry's state. The constructor builds
 * all layers once, and Setup then switches them on or off, so a cell can be given another entry at
 * any time. The shown field remembers the last entry and state: it lets Setup skip needless work,
 * tells a fresh claim from an old one, and keeps late pictures out of the wrong cell.
 */
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The rank of a container that the player hasn't found yet.</summary>
public enum CollectionsFrame
{
    /// <summary>
    /// The order matters: GetFrame casts a container rank from 1 to 4 to this enum, and Setup uses
    /// the value as an index into frames.
    /// </summary>
    none,
    bronze,
    silver,
    golden,
    crystal,
}

/// <summary>The cell of one entry: a question mark, then its reward, and after the claim the item itself.</summary>
public sealed class CollectionsItem
{
    const float Size = 212;

    /// <summary>By <see cref="CollectionsFrame"/>.</summary>
    static readonly PanelStyle[] frames =
        [AlbumLook.Slot, Metal("#F6CFA6", "#C9803F"), Metal("#F4F6FA", "#9CA8BA"), Metal("#FFF0A6", "#EBA716"), Metal("#DDF8FF", "#58B9EE")];

    readonly Panel frame = new(AlbumLook.Slot);
    readonly Button claimBtn = new() { Role = ButtonRole.Continue };
    readonly Picture icon = new((Sprite?)null) { Touchable = false }, rewardIcon = new((Sprite?)null) { Touchable = false };
    readonly Label itemName = new(Theme.Small with { Size = 32, LineHeight = 0.85f }) { Lines = 2, Align = new(0.5f, 1), Touchable = false };
    readonly Label amount = new(Theme.Hint) { Touchable = false }, stars = new(Theme.Small with { Size = 32 }) { Touchable = false };
    readonly Particles sparks = new(Effects.Merge("#FFC21F"));
    readonly Node question = new("Question", Layout.Fill(30)) { new Label(Theme.Title with { Outline = Theme.FaintInk }, "?") { Touchable = false } };
    readonly Node arrowNext = new("Next", Layout.At(1, 1, 30, 30).Move(40, -Size / 2 + 15))
    {
        new Picture("arrow") { Tint = Theme.FaintInk, Touchable = false },
    };
    readonly Node best = AlbumLook.Icon("👑", Layout.At(0.5f, 1, 76, 76).Move(0, 26)), glint = UISparkle.Build(Layout.At(1, 1, 70, 70));
    readonly Node box, reward;
    (CollectionsItemData? Entry, CollectionsItemState State) shown;

    public CollectionsItem()
    {
        reward = new("Reward", Layout.Fill())
        {
            Sunburst.Build(Layout.Fill(6), 3.6f),
            new Node("Icon", Layout.Size(116, 116).Move(0, 24)) { rewardIcon },
            new Node("Amount", Layout.Bottom(60).Move(0, 20)) { amount },
            RedDot.Build(Layout.At(1, 1, 46, 46).Move(10, 10)),
        };
        box = new("Box", Layout.Top(Size).Move(0, -8))
        {
            frame,
            claimBtn,
            new Node("Item", Layout.Fill(22, 16, 22, 28)) { icon },
            question,
            reward,
            new Node("Stars", Layout.Bottom(44, -10).Move(0, -8)) { stars },
            best,
            glint,
            new Node("Sparks", Layout.Size(80, 80)) { sparks },
        };
        Node = new("Entry", Layout.Size(Size, 316)) { box, arrowNext, new Node("Name", Layout.Bottom(84, -22).Move(0, 4)) { itemName } };
    }

    public Node Node { get; }

    /// <summary>Ranks tease the containers that a chain leads to, so a chain that only begins with one shows none.</summary>
    public static CollectionsFrame GetFrame(CollectionsItemData entry, List<CollectionsItemData> chain)
    {
        // Gives the position of the last container in the chain, or -1 if it has none. Both -1 and
        // 0 mean that no container comes after the first entry.
        var last = chain.FindLastIndex(static other =>
            other.itemObjectForClaim.currentItemData.itemType is ItemType.container or ItemType.containerPredictable);
        var rank = entry.itemObjectForClaim.currentItemData.ContainerRank;
        // A frame needs a container beyond the first place, a rank of at least 1 and an entry
        // still hidden. With containers at positions 0 to 3, a hidden entry of rank 2 gets silver;
        // once it can be claimed, it gets none.
        return last < 1 || rank < 1 || entry.state is not CollectionsItemState.hidden ? CollectionsFrame.none : (CollectionsFrame)rank;
    }

    public void Setup(CollectionsItemData entry, List<CollectionsItemData> chain, bool showArrowNext, Action<Node> claim)
    {
        var before = shown;
        // The state is copied beside the entry because the entry object itself changes. If only
        // the reference were kept, a claim would look like no change and the cell would stay as it
        // was.
        shown = (entry, entry.state);
        // A refresh that brings the same entry in the same state stops here, so pictures aren't
        // requested again. The new chain, arrow and claim arguments are ignored in that case too.
        if (shown == before) return;

        var (item, frameType) = (entry.itemObjectForClaim.currentItemData, GetFrame(entry, chain));
        var (isReady, isClaimed) = (entry.state is CollectionsItemState.readyForClaim, entry.state is CollectionsItemState.claimed);
        // The ranked frames serve hidden entries only; rank none falls on the plain slot at index
        // 0.
        frame.Style = isClaimed ? Surfaces.Bubble : isReady ? Surfaces.ReadyCard : frames[(int)frameType];
        (claimBtn.Interactable, claimBtn.OnClick) = (isReady, () => claim(box));
        (question.Active, reward.Active, icon.Node.Active, arrowNext.Active) = (!isReady && !isClaimed, isReady, isClaimed, showArrowNext);
        (best.Active, glint.Active) = (frameType is not CollectionsFrame.none && entry == chain[^1], frameType is CollectionsFrame.crystal);
        // Rank 0 shows one star and rank 2 shows three, whatever the state of the entry.
        stars.Text = string.Concat(Enumerable.Repeat("⭐", item.ContainerRank + 1));
        itemName.LocalizedText = isClaimed ? MergeLocalization.Localized(item.title) : "";
        amount.Text = $"+{entry.rewardItemPack.x}";

        // Each state asks only for the picture it shows: the reward while it waits, the item once
        // it is claimed.
        if (isReady) entry.rewardItemPack.GetRewardSprite(sprite => Apply(rewardIcon, sprite));
        if (isClaimed) item.GetSprite(sprite => Apply(icon, sprite));
        // Celebrates only if this same cell showed the same entry as claimable just before. A cell
        // that scrolls to an entry claimed earlier stays quiet.
        if (isClaimed && before == (entry, CollectionsItemState.readyForClaim)) Reveal();

        // A downloaded picture may arrive when the cell shows another entry.
        void Apply(Picture picture, Sprite? sprite)
        {
            // Compares the entry alone and not its state, so a picture that arrives after a claim
            // is still accepted; reward and item have separate pictures.
            if (shown.Entry == entry) picture.Sprite = sprite;
        }
    }

    static PanelStyle Metal(Color light, Color rim) => new() { Top = Color.White, Bottom = light, Border = rim, BorderWidth = 12, Corner = 34 };

    void Reveal()
    {
        icon.Node.Appear(delay: 0.1f);
        sparks.Play();
        SoundController.PlaySound(Tracks.RewardGained);
    }
}
