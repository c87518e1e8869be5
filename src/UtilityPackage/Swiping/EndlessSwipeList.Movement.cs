namespace Brindlefog.Utilities;

/// <summary>The movement of the list: dragged, coasting, or scrolling to a position.</summary>
public sealed partial class EndlessSwipeList
{
    const float Still = .01f;

    float FrameTime => Stage!.Loop.DeltaTime;

    /// <summary>The last position at which a whole page is visible.</summary>
    float LastPlace => Deficit + PagePadding / CellLength + (paddedItemCount - ItemsPerPage);

    /// <summary>The next speed while the list scrolls by itself, without a sudden stop.</summary>
    public float CalculateSmoothAutoVelocity()
    {
        var isOutside = IsBounded && ((position < 0 && desiredPosition > position) || position > paddedItemCount - ItemsPerPage);
        return float.Lerp(velocity, desiredVelocity, isOutside && EdgeDamping >= Acceleration ? MathF.Min(EdgeDamping, 1) : Acceleration);
    }

    void FollowScrollPosition()
    {
        if (isAutoScrolling || MathF.Abs(ScrollPosition * paddedItemCount - desiredPosition) <= .5f)
            return;
        isAutoScrolling = true;
        var end = paddedItemCount + Deficit;
        desiredPosition = ScrollPosition * end;
        if (IsBounded)
            desiredPosition = Math.Clamp(desiredPosition, 0, MathF.Max(0, end - ItemsPerPage));
    }

    void Drag()
    {
        var pointer = PointerPlace;
        var way = lastPointer - pointer;
        lastPointer = pointer;
        var change = (IsVertical ? way.Y : way.X) / CellLength * Sign;
        // Keeps the list under the pointer while it passes the gap between two pages.
        if (isPageBreak)
            change *= CellLength / (CellLength + PagePadding);
        if (IsBounded && change < 0 && position < 0)
            change *= 1 - MathF.Min(1, -position * EdgeDamping);
        else if (IsBounded && change > 0 && position > Deficit + (paddedItemCount - ItemsPerPage))
            change *= 1 - MathF.Min(1, EdgeDamping * (position - (paddedItemCount - ItemsPerPage) + Deficit));
        position += change;
        if (FrameTime > 0)
        {
            // The average of two frames, because a finger never moves steadily.
            velocity = (desiredVelocity + change / FrameTime) * .5f;
            desiredVelocity = change / FrameTime;
        }
        var over = EdgeDamping > 10 ? 0 : ItemsPerPage * .5f;
        position = IsBounded ? Math.Clamp(position, -over, paddedItemCount - 1 + over) : (position + paddedItemCount) % paddedItemCount;
        desiredPosition = position;
    }

    void Scroll()
    {
        if (MathF.Abs(velocity) < Still)
        {
            if (!hasSnapped)
                Snap();
            return;
        }
        velocity -= velocity * Damping * FrameTime;
        if (velocity * desiredVelocity < 0 || MathF.Abs(velocity) <= AutoScrollVelocity * SnapThreshold)
        {
            velocity = desiredVelocity = 0;
            Snap();
            return;
        }
        position += velocity * FrameTime;
        if (!IsBounded)
            position = (position % paddedItemCount + paddedItemCount) % paddedItemCount;
        else if (position < 0 || position > LastPlace)
            Snap();
        desiredPosition = position;
    }

    /// <returns>Whether the list must still move.</returns>
    bool Snap()
    {
        hasSnapped = true;
        var last = MathF.Max(0, Deficit + PagePadding / CellLength + (ItemCount - ItemsPerPage));
        var wanted = isAutoScrolling ? desiredPosition : position;
        var step = SnapMode == SnapMode.Page ? ItemsPerPage : 1;
        var end = SnapMode switch
        {
            SnapMode.Page => paddedItemCount - ItemsPerPage,
            SnapMode.Item => MathF.Ceiling(last),
            _ => last,
        };
        var isAtRest = SnapMode == SnapMode.NoSnap || MathF.Abs(wanted) % step <= Still;
        if (isAtRest && (!IsBounded || (position >= 0 && position <= end)))
            return false;
        var target = SnapMode == SnapMode.NoSnap ? wanted : MathF.Round(wanted / step) * step;
        desiredPosition = IsBounded ? Math.Clamp(target, 0, end) : target;
        isAutoScrolling = true;
        return true;
    }

    void AutoScroll()
    {
        desiredVelocity = (desiredPosition - position) * AutoScrollVelocity;
        var slowest = AutoScrollVelocity * SnapThreshold;
        if (MathF.Abs(desiredVelocity) < slowest)
        {
            if (Snap())
                desiredVelocity = (desiredPosition - position) * AutoScrollVelocity;
            var way = desiredPosition - position;
            if (desiredVelocity * way <= 0 || MathF.Abs(way) < Still)
            {
                Arrive();
                isAutoScrolling = false;
                desiredVelocity = 0;
                EventAutoScrollFinished?.Invoke();
            }
            else
            {
                desiredVelocity = MathF.Sign(desiredVelocity) * slowest;
            }
        }
        velocity = CalculateAutoVelocity();
        position += velocity * FrameTime;
        if ((desiredPosition - position) * velocity < 0 && velocity * desiredVelocity > 0)
            Arrive();
        if (position < 0 && desiredPosition < position)
            (position, desiredPosition) = (position + paddedItemCount, desiredPosition + paddedItemCount);
        else if (position >= paddedItemCount && desiredPosition > position)
            (position, desiredPosition) = (position - paddedItemCount, desiredPosition - paddedItemCount);
    }

    void Arrive()
    {
        velocity = 0;
        position = desiredPosition = (desiredPosition + 2 * paddedItemCount) % paddedItemCount;
    }

    /// <summary>Slows down at once and speeds up gradually.</summary>
    float CalculateAutoVelocity() =>
        MathF.Abs(desiredVelocity) < MathF.Abs(velocity) && velocity * desiredVelocity >= 0 ? desiredVelocity : CalculateSmoothAutoVelocity();
}
