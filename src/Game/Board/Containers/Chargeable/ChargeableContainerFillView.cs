namespace Kestova.Game.Board;

/// <summary>Shows on a container which items it still wants.</summary>
public sealed class ChargeableContainerFillView : Component
{
    public IReadOnlyList<ChargeableContainerFillIcon> fillIcons => throw new NotImplementedException();

    public void SetupData(List<ChargeableContainerFillData.FillData> data, bool isFull) => throw new NotImplementedException();

    public void SetEnabled(bool isEnabled) => throw new NotImplementedException();
}
