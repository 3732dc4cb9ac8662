using Kestova.Engine;
using Kestova.Game.Board;

namespace Kestova.Gallery;

/// <summary>The board while events run.</summary>
static class FieldWidgetsScene
{
    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Field widgets", new() { OnBoard = true }, static host => Add(host, 5)),
        Exhibit.InGame("Field widgets that scroll", new() { OnBoard = true }, static host => Add(host, 6), width: 590),
    ];

    static void Add(HeadlessHost host, int count)
    {
        Sample[] samples =
        [
            new(WidgetType.dailyChallenge, "📅", "3/5", 0.6f),
            new(WidgetType.luckyWheel, "🎡", "2", null, isReady: true),
            new(WidgetType.sidejob, "🧺", "5h 12m", null),
            new(WidgetType.piggyBank, "🐷", "120", 0.3f),
            new(WidgetType.mergeTreasures, "🗺️", "1d 4h", 0.85f),
            new(WidgetType.workshopExternal, "🔨", "2d 9h", 0.1f),
        ];
        foreach (var sample in samples[..count]) host.Stage.Root.GetBelow<GameplayScene>()!.fieldWidgets.AddWidget(sample);
        host.Wait(0.5);
    }

    sealed class Sample : WidgetViewBase
    {
        public Sample(WidgetType type, string picture, string text, float? progress, bool isReady = false) : base(WidgetPlate.Width)
        {
            widgetType = type;
            Node.Add(new WidgetPlate(picture) { Caption = { Text = text }, Progress = progress, IsReady = isReady });
        }

        public override WidgetType widgetType { get; }
    }
}
