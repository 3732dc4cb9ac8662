using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The village with everything that asks for the player's attention.</summary>
static class HomeScene
{
    public static Node Build() => new("Home", Layout.Fill())
    {
        Village.Build(),
        TopBar(),
        Badges(0, ("🎡", "02:14:09", true), ("🐷", "480", false), ("📸", "3d 4h", false)),
        Badges(1, ("🎁", "Offer", true), ("🏆", "1st", false)),
        Helper(),
        new Node("Play", Layout.At(0.5f, 0, 460, 178).WithPivot(0.5f, 0.5f).Move(-90, 268))
        {
            new ButtonFace("Level 12", Surfaces.Go),
            new Button(),
            IdleMotion.Breathe(0.035f, 0.035f, 0.8f),
        },
        new Node("Tabs", Layout.Bottom(TabBar.Height)) { Tabs() },
    };

    public static Node TopBar() => new("Top bar", Layout.Top(190))
    {
        new Node("Level", Layout.At(0, 0.5f, 156, 112).Move(36, 0)) { new LevelStar { Level = 12 } },
        new Node("Energy", Layout.At(0, 0.5f, 298, 90).Move(242, 0)) { new Counter("energy", () => { }) { Amount = 84 } },
        new Node("Coins", Layout.At(0, 0.5f, 298, 90).Move(579, 0)) { new Counter("🪙", () => { }) { Amount = 1250 } },
        new Node("Gems", Layout.At(0, 0.5f, 298, 90).Move(916, 0)) { new Counter("💎", () => { }) { Amount = 135 } },
    };

    static Node Badges(float side, params (string Picture, string Caption, bool HasNews)[] events)
    {
        var column = new Node("Badges", Layout.At(side, 1, 172, 800).Move(side == 0 ? 34 : -34, -330)) { new Column { Spacing = 36, Align = new(0.5f, 1) } };
        foreach (var (picture, caption, hasNews) in events)
        {
            column.Add(new Node("Badge", Badge.Size) { new Badge(picture) { Caption = caption, HasNews = hasNews }, new Button() });
        }

        return column;
    }

    static Node Helper()
    {
        var hedgehog = new Hedgehog(Layout.At(1, 0, 290, 290).Move(-118, 236));
        hedgehog.Animator.SetFlag("Idle_full_energy", true);
        hedgehog.Node.Add(new Node("Words", Layout.At(0, 1, 344, 146).Move(-92, 100)) { new SpeechBubble("Order ready!", 0.3f), IdleMotion.Drift(0, 8, 1.4f) });
        return hedgehog.Node;
    }

    static TabBar Tabs() => new(("shop tab", "Shop"), ("album tab", "Album"), ("home tab", "Home"), ("friends tab", "Friends"), ("jobs tab", "Jobs")) { Chosen = 2 };
}
