using System.Numerics;

namespace Kestova.Engine;

/// <summary>Recomputes the size of its node when anything that it depends on has changed.</summary>
public abstract class Sizing : Component
{
    internal virtual bool FollowsParent => false;

    internal abstract void Apply();
}

/// <summary>Something whose natural size depends on what it shows.</summary>
public interface IMeasured
{
    /// <summary>Returns the preferred size for a maximum width.</summary>
    Vector2 Measure(float width);
}

/// <summary>Sizes its node to its content: its arrangement, or else its text or picture.</summary>
public sealed class Fit(bool width = true, bool height = true) : Sizing
{
    internal override void Apply()
    {
        var content = Node.Arrangement is { On: true } arrangement
            ? arrangement.ContentSize
            : Node.Get<IMeasured>()?.Measure(width ? float.PositiveInfinity : Node.Width) ?? Node.Size;
        if (width) Node.Width = content.X;
        if (height) Node.Height = content.Y;
    }
}

/// <summary>Keeps its node's aspect ratio, either fitting the parent or deriving the height from the width.</summary>
public sealed class KeepAspectRatio(float widthToHeight, bool insideParent = true) : Sizing
{
    internal override bool FollowsParent => insideParent;

    internal override void Apply()
    {
        if (insideParent && Node.Parent is { } parent) Node.Width = Math.Min(parent.Width, parent.Height * widthToHeight);
        Node.Height = Node.Width / widthToHeight;
    }
}

/// <summary>Makes its node as wide as the parent, up to a maximum width.</summary>
public sealed class MaxWidth(float width) : Sizing
{
    internal override bool FollowsParent => true;

    internal override void Apply() => Node.Width = Math.Min(Node.Parent?.Width ?? width, width);
}
