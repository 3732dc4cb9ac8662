using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Whether an inventory item was placed on the board and, if not, which alert to show.</summary>
public readonly record struct CreateItemResult(bool wasCreated, AlertType alertType = default);
