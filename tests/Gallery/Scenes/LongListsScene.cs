/*
 * Fills two dynamic lists, a long ranking and a chat that runs upwards from the bottom, and then
 * uses them. The lists hold light elements, Player and Message, which know their data and height;
 * the rows, PlayerRow and MessageRow, are components that an element builds and fills on request.
 * Arrows are tied to the ranking, and the button calls Say to add a message. Use plays all this by
 * tapping nodes that it finds by their position among the children, so the order in Build matters.
 */
using System.Globalization;
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>A ranking of two thousand players, in which arrows lead to one's friends, and a chat that begins at the bottom.</summary>
static class LongListsScene
{
    /// <summary>
    /// Ranks 90, 180 and so on up to 1980 are friends, 22 in all.
    /// </summary>
    const int Players = 2000, FriendEvery = 90;

    static readonly string[] faces = ["granny", "farmer", "cook", "girl"];
    static readonly string[] names = ["Marigold", "Old Tom", "Pepper", "Juniper", "Bramble", "Clover", "Hazel", "Rusty", "Willow"];
    static readonly string[] words =
    [
        "Has anybody seen my duck?",
        "It sits in the mill pond and looks very pleased with itself.",
        "Thank you! I'll bring bread.",
        "Bread for the duck or for us?",
        "The oven is hot until noon, so whoever needs it should hurry. Bring your own flour this time, please.",
        "On my way!",
    ];

    public static Exhibit[] Exhibits => [new("Long lists", Build, Play: Use)];

    public static Node Build()
    {
        var ranking = new ScrollableDynamicList { Spacing = 14, StartIndent = 20, EndIndent = 20 };
        ranking.SetElements(Enumerable.Range(1, Players).Select(static rank => new Player(rank)));
        var arrows = new UINavigationArrows();
        arrows.SetScroll(ranking);
        // In the inverted list, element 0 lies at the bottom, so index 0 is the place of the
        // newest message.
        var chat = new ScrollableDynamicList(inverted: true) { Spacing = 18, StartIndent = 24, EndIndent = 24 };
        chat.SetElements(Enumerable.Range(0, 301).Select(static number => new Message(number)));
        // The chat stretches over the width less 100, like the ranking with its margins of 50. It
        // reaches from 200 to 1080 above the lower edge, and the ranking ends at 1130. The button
        // has to stay the last child, because Use finds it there.
        return new("Long lists", Layout.Fill())
        {
            new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
            Frame("Ranking", Layout.Fill(50, 60, 50, 1130), ranking, arrows),
            Frame("Chat", new(new(0, 0), new(1, 0), new(0.5f, 0), new(0, 200), new(-100, 880)), chat, null),
            Buttons.Text("Say something", Surfaces.Go, Layout.At(0.5f, 0, 560, 130).Move(0, 40), () => Say(chat)),
        };
    }

    /// <summary>Scrolls to the next friend while a chat message arrives.</summary>
    public static void Use(HeadlessHost host)
    {
        var arrows = host.Stage.Root.GetBelow<UINavigationArrows>()!;
        for (var friend = 0; friend < 3; friend++)
        {
            // The arrow is picked by its index among the children, so it depends on the order in
            // which UINavigationArrows adds them.
            host.Tap(arrows.Node.Children[1]);
            host.Wait(0.6);
        }

        host.Tap(host.Stage.Root.Find("Long lists")!.Children[^1]);
        // The wait is short so that the picture catches the message while it is still arriving.
        host.Wait(0.12);
    }

    /// <summary>
    /// A multiple of 5 makes the message one's own. The first tap creates number 301 * 5 = 1505,
    /// whose remainder by 6 is 5, which selects the first of the words. The list must be told of
    /// the change by UpdateLayout.
    /// </summary>
    static void Say(ScrollableDynamicList chat)
    {
        chat.Elements.Insert(0, new Message(chat.Elements.Count * 5));
        chat.UpdateLayout();
    }

    static Node Frame(string name, Layout layout, ScrollableDynamicList list, UINavigationArrows? arrows)
    {
        var frame = new Node(name, layout)
        {
            new Panel(Surfaces.Board),
            new Node("List", Layout.Fill(40, 18, 80, 34)) { list },
            ScrollBars.Build(list.ScrollRect, Layout.Right(34, 50).Move(-28, 8)),
        };
        // Added last and filling the frame, so that the arrows lie over the list.
        if (arrows is not null) frame.Add(new Node("Arrows", Layout.Fill()) { arrows });
        return frame;
    }

    sealed class Player(int rank) : ScrollableListElement<PlayerRow>
    {
        /// <summary>
        /// Marks the friends: the same value colours the row and gives the arrows their targets.
        /// </summary>
        public override bool HasCTA => rank % FriendEvery == 0;

        protected override float GetHeight(float width) => 150;

        protected override PlayerRow BuildView() => new();

        /// <summary>
        /// As 7 and 9 share no factor, nine ranks in a row get nine different names: rank 1 gets
        /// index 7, rank 2 index 5.
        /// </summary>
        protected override void Fill(PlayerRow view) =>
            view.Show(rank, names[rank * 7 % names.Length], Stage.Current.Pictures[faces[rank % faces.Length]], HasCTA);
    }

    sealed class PlayerRow : Component
    {
        readonly Panel plate = new(Surfaces.Card);
        readonly Label rank = new(Theme.Heading);
        readonly Label name = new(Theme.Heading) { Align = new(0, 0.5f) };
        readonly Label score = new(Theme.Number) { Align = new(1, 0.5f) };
        readonly Picture face = new((Sprite?)null);

        /// <summary>
        /// Sets everything that differs between players, the plate's style in both cases, so a row
        /// that is filled again keeps nothing of the last player.
        /// </summary>
        public void Show(int position, string player, Sprite? picture, bool isFriend)
        {
            rank.Text = position.ToString(CultureInfo.InvariantCulture);
            name.Text = player;
            // Scores fall by 3 with each rank, from 6000 for the first to 3 for the last.
            score.Text = $"{(Players - position + 1) * 3} 🏆";
            face.Sprite = picture;
            plate.Style = isFriend ? Surfaces.ReadyCard : Surfaces.Card;
        }

        protected override void Created()
        {
            Node.Add(plate);
            Node.Add(new Node("Rank", Layout.Left(150).Move(20, 4)) { rank });
            Node.Add(new Node("Face", Layout.At(0, 0.5f, 110, 110).Move(180, 6)) { face });
            Node.Add(new Node("Name", Layout.Fill(320, 0, 300, 8)) { name });
            Node.Add(new Node("Score", Layout.Right(280).Move(-30, 4)) { score });
        }
    }

    sealed class Message(int number) : ScrollableListElement<MessageRow>
    {
        /// <summary>
        /// Counts from the end: number 0 gives the last text, number 5 the first, and number 6
        /// begins again with the last.
        /// </summary>
        string Text => words[^(1 + number % words.Length)];

        bool IsOwn => number % 5 == 0;

        protected override float GetHeight(float width) => MessageRow.GetHeight(Text, width);

        protected override MessageRow BuildView() => new();

        protected override void Fill(MessageRow view) => view.Show(Text, IsOwn);
    }

    sealed class MessageRow : Component
    {
        /// <summary>
        /// GetHeight computes with these, and Show and Created lay the bubble out with them; the
        /// two sides must agree, or the text won't fit its bubble.
        /// </summary>
        const float Border = 36, Indent = 150;

        readonly Panel bubble = new(Surfaces.Bubble);
        readonly Label text = new(Theme.Body) { Lines = 0, Align = new(0, 0.5f) };
        readonly Node holder = new("Bubble", Layout.Fill());

        /// <summary>
        /// Measures with a label of its own, because the list asks for the height without a row at
        /// hand. At a width of 1000 the text gets 1000 - 150 - 72 = 778, and 72 is added to its
        /// height.
        /// </summary>
        public static float GetHeight(string text, float width) =>
            new Label(Theme.Body, text) { Lines = 0 }.Measure(width - Indent - (2 * Border)).Y + (2 * Border);

        public void Show(string words, bool isOwn)
        {
            text.Text = words;
            bubble.Style = isOwn ? Surfaces.ReadyCard : Surfaces.Bubble;
            // One's own messages leave the indent free on the left, others on the right.
            holder.Layout = isOwn ? Layout.Fill(Indent, 0, 0, 0) : Layout.Fill(0, 0, Indent, 0);
        }

        protected override void Created()
        {
            holder.Add(bubble);
            holder.Add(new Node("Text", Layout.Fill(Border)) { text });
            Node.Add(holder);
        }
    }
}
