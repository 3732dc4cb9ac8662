/*
 * Creates an item's view and switches its parts on and off. Build picks the class for a kind,
 * gives it a node and lets BuildView fill that node, after which the other methods only toggle,
 * tint or swap the sprites of parts that exist. The animated background is the exception: it is
 * borrowed from SpriteAnimationPool when needed and has to be given back.
 */
using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>The item's visuals.</summary>
public abstract partial class Item
{
    /// <summary>The item's side length in a full-size cell.</summary>
    const float Side = 128;

    /// <summary>An animated background fills the whole cell.</summary>
    const float BackgroundScale = GameBoardConstructor.CELL_SIZE_INITIAL / Side;

    /// <summary>
    /// Opacities of a locked item: its coloured picture is drawn at 0.72 and the grey copy at 0.34.
    /// </summary>
    const float Pale = 0.72f, Greyed = 0.34f;

    readonly Picture shadow = new("shadow") { FitMode = FitMode.Stretch };
    readonly Picture mainIconImage = new((Sprite?)null);

    /// <summary>The grey overlay of a locked item. It lets some colour through so that the chain is recognizable.</summary>
    readonly Picture greyIcon = new((Sprite?)null) { IsGrey = true, Alpha = Greyed, On = false };
    readonly Picture lockSprite = new("lock") { On = false };
    readonly Picture bubble = new("bubble") { On = false };
    readonly Picture goalsCheck = new("check") { On = false };
    readonly Picture maxLevelMark = new("crown") { On = false };

    /// <summary>
    /// Set only while an animation is on loan from the pool, so it also tells whether one is
    /// running.
    /// </summary>
    UISpriteAnimation? backgroundAnimation;

    private protected Group itemCanvasGroup { get; } = new() { BlocksInput = false };

    /// <summary>The node that is squashed and lifted, with its pivot at the item's base.</summary>
    private protected Node Body { get; } = new("Body", Layout.Fill().WithPivot(0.5f, 0.08f));

    /// <summary>
    /// The node inside Body that holds the picture and its grey copy. The bubble's floating moves
    /// this one, so it can run together with a squash or lift of Body.
    /// </summary>
    public Node mainIconRectTransform => mainIconImage.Node;

    /// <summary>
    /// Tells whether the crown is showing, which can differ from isMaxLevel once HideMaxLevelIcon
    /// has run.
    /// </summary>
    public bool maxLevelMarkEnabled => maxLevelMark.On;

    /// <summary>Builds an empty view for a kind of item.</summary>
    public static Item Build(ItemType kind)
    {
        Item item = kind switch
        {
            ItemType.simple => new ItemMerging(),
            ItemType.container => new ItemContainer(),
            ItemType.containerPredictable => new ItemContainerPredictable(),
            ItemType.autoSpawnContainer => new ItemAutoSpawnContainer(),
            ItemType.consumable => new ItemConsumable(),
            ItemType.finiteContainer => new ItemFiniteContainer(),
            ItemType.finiteContainerPredictable => new ItemFiniteContainerPredictable(),
            ItemType.stimulusChest => new ItemStimulusChest(),
            ItemType.chargeContainer => new ItemChargeableContainer(),
            ItemType.chargeContainerPredictable => new ItemChargeableContainerPredictable(),
            ItemType.energyGenerator => new ItemEnergyGenerator(),
            ItemType.rewardsBox => new ItemRewardsBox(),
            ItemType.boxed => new ItemBoxed(),
            ItemType.targetBooster => new ItemTargetBooster(),
            _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, "There is no such kind of item."),
        };
        // The item needs its node before BuildView, which adds the parts to it. The node is named
        // after the concrete class.
        _ = new Node(item.GetType().Name, Layout.Size(Side, Side)) { item };
        item.BuildView();
        return item;
    }

    /// <summary>
    /// Both pictures share one sprite, so that the grey overlay matches the outline of the item.
    /// ItemBoxed overrides this to let only its box through.
    /// </summary>
    public virtual void SetMainSprite(Sprite? sprite) => mainIconImage.Sprite = greyIcon.Sprite = sprite;

    public void ShowMainIcon()
    {
        mainIconImage.On = shadow.On = true;
        mainIconImage.Tint = Color.White;
    }

    public void HideMaxLevelIcon() => maxLevelMark.On = false;

    /// <summary>Starts the background animation of items that have one, while they are on the board.</summary>
    public void TryToStartBackgroundAnimation()
    {
        // The cell and the description must be set before this call, or nothing starts. A repeated
        // call keeps the running animation.
        if (backgroundAnimation is not null || isBoxed || Cell is null || description?.backgroundAnimation is not { } frames) return;
        backgroundAnimation = SpriteAnimationPool.GetAnimation(Node);
        // The pool has just added the node to this item, whose other parts were there before.
        // Without this step the frames could cover the picture.
        backgroundAnimation.Node.MoveToBack();
        // The item's id is part of the animation's id, so the item needs its own id by now.
        backgroundAnimation.Show(frames, BACKGROUND_ANIMATION_REPEAT_TIME, new(ItemAnimationType.Background, id), BackgroundScale);
    }

    public void TryToHideBackgroundAnimation()
    {
        if (backgroundAnimation is null) return;
        SpriteAnimationPool.ReturnToQueue(backgroundAnimation);
        // Forgotten at once, since the pool may lend the same animation to another item. It also
        // lets the next start through.
        backgroundAnimation = null;
    }

    /// <summary>Builds the view's nodes. Subclasses add their own.</summary>
    private protected virtual void BuildView()
    {
        // The picture and the lock go into Body, so they are squashed and lifted with it. The
        // shadow, bubble and marks hang on Node and follow only its own movement and scale.
        Node.Add(itemCanvasGroup);
        Node.Add(new Node("Shadow", new(new(0.04f, -0.05f), new(0.96f, 0.2f), new(0.5f), default, default)) { shadow });
        Node.Add(Body);
        Body.Add(new Node("Picture", Layout.Fill()) { mainIconImage, greyIcon });
        Body.Add(new Node("Lock", Layout.At(1, 0, 54, 54).Move(10, -8)) { lockSprite });
        Node.Add(new Node("Bubble", Layout.Fill(-12)) { bubble });
        Node.Add(new Node("Last level", Layout.At(0, 1, 44, 44).Move(-9, 9)) { maxLevelMark });
        Node.Add(new Node("Wanted", Layout.At(1, 0, 50, 50).Move(9, -7)) { goalsCheck });
    }

    private protected void HideParts()
    {
        // Stops the tweens on Body and the shadow as well, so that none of them goes on changing a
        // hidden view. As SetItemData decides about the crown, hiding the parts after it would
        // lose that mark.
        ResetPose();
        mainIconImage.On = greyIcon.On = shadow.On = lockSprite.On = bubble.On = goalsCheck.On = maxLevelMark.On = false;
    }

    /// <summary>
    /// Changes the coloured picture only; the grey overlay keeps its own opacity.
    /// </summary>
    private protected void SetIconAlpha(float alpha) => mainIconImage.Alpha = alpha;

    /// <summary>
    /// The position and the layer are read now, so call this before the item is moved or leaves its
    /// cell. Without a cell the layer is null.
    /// </summary>
    private protected void ShowEffect(FXType type) => FXManager.Spawn(type, Node.WorldPosition, Cell?.topField);

    void ShowLock()
    {
        lockSprite.On = greyIcon.On = true;
        SetIconAlpha(Pale);
    }

    /// <summary>Converts a world length to the parent's units.</summary>
    private protected float Units(float length) => length / new Vector2(Node.Parent!.ToWorld.M21, Node.Parent.ToWorld.M22).Length();
}
