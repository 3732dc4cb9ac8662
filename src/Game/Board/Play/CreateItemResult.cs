using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Whether an item from the inventory has found its place on the board, and if not, what to tell the player.</summary>
public readonly record struct CreateItemResult(bool wasCreated, AlertType alertType = default);
