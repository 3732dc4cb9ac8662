namespace Kestova.Purchasing;

/// <summary>Lets a button buy a product.</summary>
/// <param name="button">Null for the button on its own node.</param>
public sealed class ButtonIAP(Button? button = null) : Component
{
    bool isBound;

    /// <summary>Only the first call counts.</summary>
    public void Setup(Product product)
    {
        if (isBound)
        {
            Log.Warning("ButtonIAP.Setup failed");
            return;
        }

        isBound = true;
        var target = button ?? Node.Get<Button>()!;
        target.Role = ButtonRole.Buy;
        target.OnClick += product.Buy;
    }
}
