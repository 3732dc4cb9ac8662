using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>
/// The box beside the board that holds won items. Each tap drops one onto the nearest free cell. It only offers items that belong to the
/// current field.
/// </summary>
public sealed partial class RewardsBox : Component
{
    /// <summary>The tutorial's initial items, in reverse order.</summary>
    static readonly string[] rewardsItems = ["fr2", "fr1", "fr1"];

    static RewardsBox? created;

    readonly Node[] boxBones;
    readonly Node dropPosition;
    readonly Button getRewardButton;
    readonly RewardsBoxItemView itemView;
    Func<Cell?>? getNearestFreeCell;
    Func<bool>? getMascotVisibility;
    Func<RewardItemData, Cell, Vector2, bool>? placeItem;
    FieldGroup currentFieldGroup = FieldGroup.CreateCommon();
    bool isLocked;
    bool hasFieldLock;

    RewardsBox(Node dropPosition, RewardsBoxItemView itemView, params Node[] boxBones)
    {
        (this.dropPosition, this.itemView, this.boxBones) = (dropPosition, itemView, boxBones);
        getRewardButton = new(GetReward) { Interactable = false, Repeats = true };
    }

    /// <summary>Raised with an item that has left the box, the cell it went to, and where it started in the world.</summary>
    public event Action<RewardItemData, Cell, Vector2>? dropItem;

    /// <summary>Raised with whether the box has items for the current field.</summary>
    public event Action<bool>? onRewardBoxStateChanged;

    /// <summary>Where won items fly to, while the player is at a board.</summary>
    public static Node? FlyToBox => created is { Exists: true } && GameScreensTranslator.CurrentGameScreen is GameScreen.gameplay ? created.Node : null;

    /// <summary>What the box holds on this field, the next one last.</summary>
    public RewardsBoxData currentFieldRewards => new() { items = Queue.FindAll(IsVisible) };

    public bool hasRewardForCurrentField => Queue.Exists(IsVisible);

    /// <summary>Builds the box, with the next item in front of it.</summary>
    public static RewardsBox Build(Layout layout)
    {
        var view = new RewardsBoxItemView();
        var back = Part("Back", "rewards box back");
        var front = Part("Front", "rewards box front");
        var item = new Node("Next item", new(new(0.16f, 0), new(0.84f, 0.68f), new(0.5f), default, default)) { view };
        var box = new RewardsBox(item, view, back, front);
        _ = new Node("Rewards box", layout) { back, front, item, box };
        return box;

        static Node Part(string name, string picture) => new(name, Layout.Fill().WithPivot(0.5f, 0)) { new Picture(picture) };
    }

    /// <param name="getNearestFreeCellFunc">Returns null when the board is full.</param>
    /// <param name="getMascotVisibility">Whether the box is to be seen.</param>
    /// <param name="placeItem">Puts an item on the board, and returns whether the board has taken it.</param>
    public void Init(Func<Cell?> getNearestFreeCellFunc, Func<bool> getMascotVisibility, Func<RewardItemData, Cell, Vector2, bool> placeItem)
    {
        (getNearestFreeCell, this.getMascotVisibility, this.placeItem) = (getNearestFreeCellFunc, getMascotVisibility, placeItem);
        RepairFields();
        rewardsEraser.Load();
        onRewardAdded -= ShowNewReward;
        onRewardAdded += ShowNewReward;
        RefreshMascotButton();
        onRewardBoxStateChanged.Raise(getRewardButton.Interactable);
    }

    public void SetupCurrentFieldGroup(FieldGroup fieldGroup)
    {
        currentFieldGroup = fieldGroup;
        RefreshMascotButton();
        TryStartTutorial();
    }

    /// <summary>Shows the next item, if there is one.</summary>
    public void RefreshMascotButton()
    {
        var next = getMascotVisibility?.Invoke() is true ? Queue.FindLast(IsVisible) : null;
        getRewardButton.Interactable = next is not null;
        itemView.Show(next);
    }

    public void SetInputLock(bool isLocked) => this.isLocked = isLocked;

    public void FieldLock(bool isLocked) => hasFieldLock = isLocked;

    public void ResetToDefaultRewards()
    {
        var items = FTUEFirstController.FTUEFirstIsReady() ? rewardsItems.Select(ResourcesPack.instance.GetItemObjectByCode).OfType<ItemObject>() : [];
        var rewards = items
            .Select(static item => item.currentItemData)
            .Select(static data => Describe(data.ChainName, data.Order, data.fieldGroup, 0));
        storage.SetRewardsBoxData(new() { items = [.. rewards] });
        RefreshMascotButton();
    }

    /// <summary>The queued rewards for the seasons' fields.</summary>
    public static RewardsBoxData GetMainFieldRewards() =>
        new() { items = Queue.FindAll(static item => item.fieldGroup.Type is FieldGroup.FIELD_TYPE_COMMON or FieldGroup.FIELD_TYPE_SEASONS) };

    protected override void Created()
    {
        created = this;
        Node.Add(getRewardButton);
    }

    protected override void Destroyed() => onRewardAdded -= ShowNewReward;

    /// <summary>Common items come out on the seasons' fields, everything else only on its own, and what nobody knows not at all.</summary>
    bool IsVisible(RewardItemData item) => ResourcesPack.instance.TryGetChain(item.chainName, out _)
        && (item.fieldGroup == currentFieldGroup
            || (item.fieldGroup.Type is FieldGroup.FIELD_TYPE_COMMON
                && currentFieldGroup.Type is not (FieldGroup.FIELD_TYPE_SIDEJOBS or FieldGroup.FIELD_TYPE_WORKSHOPS)));

    void ShowNewReward()
    {
        RefreshMascotButton();
        onRewardBoxStateChanged.Raise(getRewardButton.Interactable);
        TryStartTutorial();
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AddedItemInRewardBox);
    }

    void TryStartTutorial()
    {
        if (FTUERewardsBox.Available && getRewardButton.Interactable) FTUERewardsBox.TryActivate();
    }

    void GetReward()
    {
        if (isLocked || hasFieldLock) return;
        if (getNearestFreeCell?.Invoke() is not { } cell)
        {
            UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.boardFull);
            return;
        }

        if (!hasRewardForCurrentField)
        {
            Haptic.Play(Haptic.HapticType.Warning);
            return;
        }

        Punch();
        FTUERewardsBox.RewardsBoxClicked();
        FTUERewardsBoxV2.End();
        var item = PopReward();
        if (!placeItem!(item, cell, dropPosition.WorldPosition))
        {
            PutBack(item);
            return;
        }

        PaymentLog.Add($"{CodeOf(item.chainName, item.order)} put on the board", RewardOrigin.For("rewards box"));
        foreach (var listener in Delegate.EnumerateInvocationList(dropItem))
        {
            Log.Guard(() => listener(item, cell, dropPosition.WorldPosition), nameof(dropItem));
        }

        RefreshMascotButton();
        TryStartTutorial();
        AnalyticsHub.SendEvent("reward_claimed", new Dictionary<string, object> { ["count_total"] = ++ProfileStorage.claimedRewardItems });
        Haptic.Play(Haptic.HapticType.ImpactLight);
        SoundController.PlaySound(Tracks.ItemSpawned, 1);
        FTUEEnergyContainer.TryStart();
    }

    RewardItemData PopReward()
    {
        var index = Queue.FindLastIndex(IsVisible);
        var item = Queue[index];
        Queue.RemoveAt(index);
        Save();
        if (!hasRewardForCurrentField) onRewardBoxStateChanged.Raise(false);
        return item;
    }

    /// <summary>Queues what the board has refused behind everything else, so that the rest still comes out.</summary>
    void PutBack(RewardItemData item)
    {
        Queue.Insert(0, item);
        Save();
        RefreshMascotButton();
        onRewardBoxStateChanged.Raise(getRewardButton.Interactable);
        Haptic.Play(Haptic.HapticType.Warning);
    }

    void Punch()
    {
        foreach (var bone in boxBones)
        {
            Stage.Tweens.StopAll(bone);
            bone.Scale = Vector2.One;
            bone.PunchScale(new(0.5f), 0.3f, vibrato: 1);
        }
    }
}
