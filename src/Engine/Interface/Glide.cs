namespace Kestova.Engine;

/// <summary>
/// How a content moves along one direction of the window it is seen through. Pulled past an end it yields less and
/// less; let go it coasts, slows down and slides back. All of it is worked out for the time that has passed, so that
/// it moves the same at any frame rate.
/// </summary>
sealed class Glide
{
    /// <summary>What coasts loses all but a seventh of its speed in a second.</summary>
    const float Friction = 2;

    /// <summary>How hard an end pulls back.</summary>
    const float Spring = 20;

    /// <summary>The first unit past an end moves the content by this much.</summary>
    const float Give = 0.55f;

    /// <summary>How fast the speed follows the hand: what counts is its last tenth of a second.</summary>
    const float Grip = 25;

    /// <summary>How fast the content makes up for a turn of the wheel.</summary>
    const float Haste = 18;

    /// <summary>Units a second that nobody sees any more.</summary>
    const float Stillness = 5;

    /// <summary>What rounding leaves between a place and an end that it was put on.</summary>
    const float Slack = 0.01f;

    float low, high;
    float window;
    float content;
    float drawn;
    float turned;

    public bool IsOn { get; set; }

    /// <summary>The content's lower or left edge, counted from the window's.</summary>
    public float Place { get; private set; }

    public float Speed { get; set; }

    public bool Overflows => high > low;

    public bool IsMoving => Speed != 0 || turned != 0;

    /// <summary>0 while the lower or left end shows, 1 while the other does.</summary>
    public float Share
    {
        get => Math.Clamp((high - Place) / (high - low), 0, 1);
        set
        {
            Stop();
            if (IsOn) Place = high - value * (high - low);
        }
    }

    /// <summary>How much of the content shows; less while it is pulled past an end.</summary>
    public float Seen => Math.Max(0, window - MathF.Abs(Place - End)) / Math.Max(content, 1);

    bool IsInside => MathF.Abs(Place - End) < Slack;

    float End => Math.Clamp(Place, low, high);

    /// <summary>Takes in what has changed around it. A content that is smaller than the window stands at its pivot.</summary>
    public void Measure(float place, float content, float window, float pivot)
    {
        var spare = window - content;
        (Place, this.content, this.window) = (place, content, Math.Max(1, window));
        (low, high) = spare < 0 ? (spare, 0) : (spare * pivot, spare * pivot);
    }

    public void Stop() => Speed = turned = drawn = 0;

    /// <summary>Follows the hand.</summary>
    public void Pull(float way)
    {
        if (!IsOn) return;
        var last = Place;
        var beyond = Place - End;
        var hand = End + beyond * window / (Give * Math.Max(1, window - MathF.Abs(beyond))) + way;
        beyond = hand - Math.Clamp(hand, low, high);
        Place = hand - beyond + beyond * window * Give / (MathF.Abs(beyond) * Give + window);
        drawn += Place - last;
    }

    /// <summary>Learns how fast the hand has been.</summary>
    public void FollowHand(float seconds)
    {
        if (seconds <= 0) return;
        Speed = float.Lerp(drawn / seconds, Speed, MathF.Exp(-Grip * seconds));
        drawn = 0;
    }

    /// <summary>Takes what the hand did since the last frame into the speed it leaves with.</summary>
    public void LetGo(float seconds)
    {
        if (drawn != 0) FollowHand(seconds);
    }

    public void Turn(float way)
    {
        if (!IsOn) return;
        Speed = 0;
        turned += way;
    }

    /// <summary>Moves on by itself.</summary>
    public void Move(float seconds)
    {
        if (!IsOn || (!IsMoving && IsInside)) return;
        if (turned != 0 && IsInside) MakeUp(seconds);
        else if (!IsInside || !Coast(ref seconds)) SlideBack(seconds);
    }

    void MakeUp(float seconds)
    {
        var step = MathF.Abs(turned) < 1 ? turned : turned * (1 - MathF.Exp(-Haste * seconds));
        turned -= step;
        Place += step;
        if (IsInside) return;
        Place = End;
        turned = 0;
    }

    /// <summary>Answers whether it stayed between the ends; if not, it is at one now, with some of the time left.</summary>
    bool Coast(ref float seconds)
    {
        var left = (Speed > 0 ? high : low) - Place;
        var kept = MathF.Exp(-Friction * seconds);
        var way = Speed * (1 - kept) / Friction;
        if (MathF.Abs(way) < MathF.Abs(left))
        {
            Place += way;
            Speed = MathF.Abs(Speed) < Stillness ? 0 : Speed * kept;
            return true;
        }

        seconds += MathF.Log(1 - left * Friction / Speed) / Friction;
        Speed -= left * Friction;
        Place += left;
        return false;
    }

    /// <summary>A spring that is damped just enough not to swing.</summary>
    void SlideBack(float seconds)
    {
        turned = 0;
        var end = End;
        var beyond = Place - end;
        var haste = Speed + Spring * beyond;
        var kept = MathF.Exp(-Spring * seconds);
        beyond = (beyond + haste * seconds) * kept;
        Speed = (Speed - Spring * haste * seconds) * kept;
        Place = end + beyond;
        if (MathF.Abs(beyond) > 0.5f || MathF.Abs(Speed) > 2 * Stillness) return;
        Place = end;
        Speed = 0;
    }
}
