/*
 * Counts the containers on the main seasonal board by item code and posts the counts with the
 * user, level and inventory size as a form. Analyze sends nothing unless the field has the season
 * type, consent is accepted, a report address is configured and the remote flag is on. Post then
 * runs on its own; the result is only logged.
 */
using System.Globalization;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Platform;
using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Analytics;

/// <summary>Tells the backend after each level which containers stand on the board, if the player agrees to statistics.</summary>
public static class ContainerAnalyzer
{
    const double TimeLimit = 30;

    public static void Analyze(IReadOnlyList<ItemDataSave> field, FieldGroup fieldGroup, int level, int inventory, ResourcesPack resourcesPack)
    {
        if (fieldGroup.Type != FieldGroup.FIELD_TYPE_SEASONS || GDPR.state is not GDPR.State.Accepted) return;
        if (Outside.Services.Settings.Reports.AddressOf("updateContainers") is not { } address) return;
        if (!FlexValues.GetBool("containers_analysis_enabled")) return;

        // Locked items and bubbles are left out, and so are items for which the resources have no
        // data or code. Two containers of code "a" and one of "b" give {"a":2,"b":1}.
        var counts = field
            .Where(static item => item is { itemType: ItemType.container or ItemType.containerPredictable, isLocked: false, isItBubble: false })
            .Select(item => resourcesPack.GetItemData(item.chainName ?? "", item.order)?.itemCode)
            .OfType<string>()
            .CountBy(static code => code)
            .ToDictionary();
        Post(WebRequest.Form(
            address,
            ("userId", UserIdentifiers.userId),
            ("level", level.ToString(CultureInfo.InvariantCulture)),
            ("data", JsonUtil.Serialize(counts, JsonUtil.SerializerMode.Default)),
            ("inventory", inventory.ToString(CultureInfo.InvariantCulture))));
    }

    /// <summary>
    /// The caller doesn't wait for the reply, and a failed request isn't repeated.
    /// </summary>
    static async void Post(WebRequest request)
    {
        var reply = await Stage.Current.Web.Send(request with { TimeLimit = TimeLimit });
        if (reply.IsSuccess) Log.Info("Container data sent successfully");
        else Log.Error($"Error sending container data: {reply.Error}");
    }
}
