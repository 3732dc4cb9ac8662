using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Lays out a field's cells, fits the field to the screen, and animates it in and out.</summary>
public sealed class GameBoardConstructor : Component
{
    /// <summary>The side length of a cell on an unscaled board.</summary>
    public const float CELL_SIZE_INITIAL = 160;

    const float BORDER_SIZE = 20;
    const float HORIZONTAL_GAP = 40;

    /// <summary>The minimum height of the widgets above and below the field.</summary>
    const float MINIMAL_WIDGETS_SIZE = 250;

    const float WIDGET_ZONE_INITIAL_Y = -14;

    readonly Picture ground = new((Sprite?)null);
    LevelLayout? level;
    float infoZoneInitialY;
    float widgetsZoneInitialY;

    public event Action<Cell>? onPointerDown;

    public event Action<Cell?>? onPointerUp;

    /// <summary>The area that the field is fitted into and centered in.</summary>
    public required Node baseAnchor { get; init; }

    /// <summary>Holds the widgets above the field, along the upper edge.</summary>
    public required Node widgetsZone { get; init; }

    /// <summary>Holds the widgets below the field.</summary>
    public required Node infoZone { get; init; }

    /// <summary>The node that moves when the field is shown or hidden.</summary>
    public required Node parentFieldObject { get; init; }

    /// <summary>The field itself, in which cells and items have their full size.</summary>
    public required Node field { get; init; }

    /// <summary>The layer for flying and dragged items, above everything else on the screen.</summary>
    public required Node topField { get; init; }

    /// <summary>The layer for resting items.</summary>
    public required Node bottomField { get; init; }

    public required CanvasGraphicRaycasterGroup canvas { get; init; }

    public required BorersCellsPool pool { get; init; }

    /// <summary>The widgets of running events. The field gets smaller to make room for them.</summary>
    public WidgetsContainerView widgetsContainerView { get; } = new();

    /// <summary>The room reserved for the bars at the screen's edges.</summary>
    public float topBarSize { get; init; }

    public float bottomBarSize { get; init; }

    /// <summary>The cells by column and row; null where the field has a hole.</summary>
    public Cell?[,] cells { get; private set; } = new Cell?[0, 0];

    /// <summary>The scale at which the field fits the screen.</summary>
    public float fieldFactor { get; private set; } = 1;

    /// <summary>The side length of a cell after scaling.</summary>
    public float CELL_SIZE => fieldFactor * CELL_SIZE_INITIAL;

    public Node TopFieldTransform => topField;

    public Node BottomFieldTransform => bottomField;

    /// <summary>Rebuilds the cells. The field stays hidden until it is shown.</summary>
    public void LoadLevel(LevelLayout levelLayout)
    {
        level = levelLayout;
        CalculateFieldSize();
        foreach (var cell in cells) Return(cell);
        cells = new Cell?[level.width, level.height];
        for (var y = 0; y < level.height; y++)
        {
            for (var x = 0; x < level.width; x++)
            {
                if (level.IsSolid(x, y)) cells[x, y] = Build(x, y);
            }
        }

        ground.Sprite = BoardGround.Draw(level);
        ground.SetNativeSize();
        SetEnabledBoard(false);
        parentFieldObject.Y = 2 * parentFieldObject.Height;
    }

    /// <summary>Scales the field as large as the screen allows, and gives the remaining space to the widgets above and below it.</summary>
    public void CalculateFieldSize()
    {
        if (level is null) return;
        var area = baseAnchor.Size;
        var top = topBarSize + widgetsContainerView.Room;
        var center = baseAnchor.Y - widgetsContainerView.Room / 2;
        var wide = (area.X - 2 * BORDER_SIZE - 2 * HORIZONTAL_GAP) / (level.width * CELL_SIZE_INITIAL);
        var high = (area.Y - top - bottomBarSize - 2 * MINIMAL_WIDGETS_SIZE - 2 * BORDER_SIZE) / (level.height * CELL_SIZE_INITIAL);
        fieldFactor = MathF.Ceiling(Math.Min(1, Math.Min(wide, high)) * CELL_SIZE_INITIAL) / CELL_SIZE_INITIAL;
        foreach (var part in (ReadOnlySpan<Node>)[field, topField])
        {
            part.Scale = new(fieldFactor);
            part.Position = new(0, center);
        }

        var half = (CELL_SIZE * level.height + 2 * BORDER_SIZE) / 2;
        widgetsZone.Height = area.Y / 2 - half - top - center;
        widgetsZoneInitialY = WIDGET_ZONE_INITIAL_Y - top;
        widgetsZone.Y = widgetsZoneInitialY;
        var below = area.Y / 2 - half - bottomBarSize + center;
        infoZoneInitialY = center - half - below / 2;
        infoZone.Height = below;
        infoZone.Y = infoZoneInitialY;
    }

    /// <summary>Animates the field in and slides its widgets in from the edges.</summary>
    public void Show(Action? onShown)
    {
        canvas.SetVisible(true);
        SetEnabledBoard(true);
        StopMoving();
        parentFieldObject.Y = Rows * CELL_SIZE / 2 + parentFieldObject.Height / 2;
        parentFieldObject.MoveYTo(0, 0.5f).Ease(Ease.OutBack);
        infoZone.Y = infoZoneInitialY - HiddenBelow;
        infoZone.MoveYTo(infoZoneInitialY, 0.3f).Ease(Ease.OutBack).Delay(0.4f).OnDone(() =>
        {
            // A widget that came in the meantime has moved the places that the zones were sliding to.
            CalculateFieldSize();
            onShown?.Invoke();
        });
        widgetsZone.Y = widgetsZoneInitialY + HiddenAbove;
        widgetsZone.MoveYTo(widgetsZoneInitialY, 0.3f).Ease(Ease.OutBack).Delay(0.3f);
        widgetsContainerView.Show();
    }

    public void Hide(Action? onHide)
    {
        canvas.graphicRaycaster = false;
        StopMoving();
        infoZone.MoveYTo(infoZoneInitialY - HiddenBelow, 0.3f).Ease(Ease.OutSine);
        widgetsZone.MoveYTo(widgetsZoneInitialY + HiddenAbove, 0.2f).Ease(Ease.OutSine).OnDone(widgetsContainerView.Hide);
        parentFieldObject.MoveYTo(-Rows * CELL_SIZE / 2 - parentFieldObject.Height / 2, 0.5f).Ease(Ease.InBack).OnDone(() =>
        {
            canvas.SetVisible(false);
            SetEnabledBoard(false);
            onHide?.Invoke();
        });
    }

    /// <summary>Shows or hides the board's background.</summary>
    public void SetEnabledBoard(bool isEnabled) => ground.On = isEnabled;

    protected override void Created()
    {
        pool.Node.Add(new Node("Ground") { ground });
        pool.Init();
        widgetsZone.Add(widgetsContainerView.Node);
        widgetsContainerView.Node.MoveToBack();
        widgetsContainerView.RoomChanged += CalculateFieldSize;
        canvas.SetVisible(false);
        Stage.Screen.Resized += CalculateFieldSize;
    }

    protected override void Destroyed() => Stage.Screen.Resized -= CalculateFieldSize;

    int Rows => level?.height ?? 20;

    float HiddenAbove => widgetsZone.Height - widgetsZoneInitialY;

    float HiddenBelow => infoZone.Height + bottomBarSize;

    Cell Build(int x, int y)
    {
        var cell = pool.GetCell();
        cell.SetCoordinates(x, y);
        cell.SetPosition(new Vector2(x + 0.5f - level!.width / 2f, level.height / 2f - y - 0.5f) * CELL_SIZE_INITIAL);
        cell.SetupFields(topField, bottomField);
        cell.onPointerDown += Press;
        cell.onPointerUp += Release;
        return cell;
    }

    void Return(Cell? cell)
    {
        if (cell is null) return;
        cell.onPointerDown -= Press;
        cell.onPointerUp -= Release;
        pool.ReturnCellToQueue(cell);
    }

    void Press(Cell cell) => onPointerDown?.Invoke(cell);

    void Release(Cell? cell) => onPointerUp?.Invoke(cell);

    void StopMoving()
    {
        foreach (var part in (ReadOnlySpan<Node>)[parentFieldObject, infoZone, widgetsZone]) Stage.Tweens.StopAll(part);
    }
}
