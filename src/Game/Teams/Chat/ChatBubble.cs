using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>An entry of the chat that stands for a message.</summary>
interface IChatEntry
{
    ISocialMessage message { get; }
}

readonly record struct ChatAuthor(string Name, bool IsPlayer, bool IsComputer);

/// <summary>The frame of a member's message: their face beside a bubble, which is green and on the other side for the player.</summary>
sealed class ChatBubble
{
    /// <summary>What the row keeps free beside the bubble: on the face's side, and on the other.</summary>
    public const float FaceRoom = 132, FreeRoom = 110;

    readonly Panel plate = new(Surfaces.Bubble);
    readonly Picture face = new("🦊");
    readonly Node portrait;

    public ChatBubble()
    {
        portrait = Icon(face, default);
        Body = new("Bubble") { plate };
        Node = new("Message", Layout.Fill()) { new ReadingOrder(), portrait, Body };
    }

    public Node Node { get; }

    public Node Body { get; }

    public void Show(ChatAuthor author)
    {
        face.Sprite = FaceOf(author.Name);
        plate.Style = author.IsPlayer ? Surfaces.ReadyCard : Surfaces.Bubble;
        portrait.Layout = author.IsPlayer ? Layout.At(1, 1, 104, 104).Move(-14, -6) : Layout.At(0, 1, 104, 104).Move(14, -6);
        Body.Layout = author.IsPlayer ? Layout.Fill(FreeRoom, 0, FaceRoom, 0) : Layout.Fill(FaceRoom, 0, FreeRoom, 0);
    }
}
