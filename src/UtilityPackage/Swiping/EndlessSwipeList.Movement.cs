/*
 * Computes the list's position, counted in items, and its velocity in items per second. Drag
 * follows the pointer and leaves behind the speed with which Scroll coasts. When that speed runs
 * out, Scroll calls Snap, which chooses a resting place and sets isAutoScrolling if the list must
 * still move. AutoScroll then approaches desiredPosition, which ApplyScrollPosition can also set,
 * and raises EventAutoScrollFinished on arrival.
 */
namespace Brindlefog.Utilities;

/// <summary>Moves the list: it is dragged, coasts, or scrolls to a position.</summary>
public sealed partial class EndlessSwipeList
{
    /// <summary>
    /// A speed in Scroll, but a distance in items in Snap and AutoScroll.
    /// </summary>
    const float MinMovement = .01f;

    float DeltaTime => Stage!.Loop.DeltaTime;

    /// <summary>The last position at which a whole page is visible.</summary>
    float MaxPosition => Deficit + PagePadding / CellLength + (paddedItemCount - ItemsPerPage);

    /// <summary>The next speed while the list scrolls by itself, without a sudden stop.</summary>
    public float CalculateSmoothAutoVelocity()
    {
        var isOutside = IsBounded && ((position < 0 && desiredPosition > position) || position > paddedItemCount - ItemsPerPage);
        // The weight applies per call, not per second. Outside the range the stronger EdgeDamping
        // takes over, capped at 1 so that the speed can't pass its goal.
        return float.Lerp(velocity, desiredVelocity, isOutside && EdgeDamping >= Acceleration ? MathF.Min(EdgeDamping, 1) : Acceleration);
    }

    /// <summary>Starts to scroll if <see cref="ScrollPosition"/> was changed by more than half an item.</summary>
    void ApplyScrollPosition()
    {
        if (isAutoScrolling || MathF.Abs(ScrollPosition * paddedItemCount - desiredPosition) <= .5f)
            return;
        isAutoScrolling = true;
        var end = paddedItemCount + Deficit;
        desiredPosition = ScrollPosition * end;
        // The inner maximum matters when everything fits on one page: an upper bound below 0 would
        // make Clamp throw.
        if (IsBounded)
            desiredPosition = Math.Clamp(desiredPosition, 0, MathF.Max(0, end - ItemsPerPage));
    }

    void Drag()
    {
        // previousPointer must already hold the start of the drag, or the first call makes the
        // list jump.
        var pointer = PointerPosition;
        var pointerDelta = previousPointer - pointer;
        previousPointer = pointer;
        var delta = (IsVertical ? pointerDelta.Y : pointerDelta.X) / CellLength * Sign;
        // Keeps the list under the pointer while it passes the gap between two pages.
        if (isPageBreak)
            delta *= CellLength / (CellLength + PagePadding);
        // Resistance grows with the distance: at position -.5 and EdgeDamping 1 half of the
        // movement remains, at -1 none.
        if (IsBounded && delta < 0 && position < 0)
            delta *= 1 - MathF.Min(1, -position * EdgeDamping);
        // Here the deficit is added on purpose: the resistance sets in with a small jump.
        else if (IsBounded && delta > 0 && position > Deficit + (paddedItemCount - ItemsPerPage))
            delta *= 1 - MathF.Min(1, EdgeDamping * (position - (paddedItemCount - ItemsPerPage) + Deficit));
        position += delta;
        if (DeltaTime > 0)
        {
            // The average of two frames, because a finger never moves steadily.
            velocity = (desiredVelocity + delta / DeltaTime) * .5f;
            // Keeps this frame's raw speed for the next average. Scroll also compares its sign
            // with that of the velocity.
            desiredVelocity = delta / DeltaTime;
        }
        var overshoot = EdgeDamping > 10 ? 0 : ItemsPerPage * .5f;
        position = IsBounded ? Math.Clamp(position, -overshoot, paddedItemCount - 1 + overshoot) : (position + paddedItemCount) % paddedItemCount;
        desiredPosition = position;
    }

    void Scroll()
    {
        if (MathF.Abs(velocity) < MinMovement)
        {
            if (!hasSnapped)
                Snap();
            return;
        }
        velocity -= velocity * Damping * DeltaTime;
        // A change of sign means that the damping went past zero or the drag reversed at its end.
        if (velocity * desiredVelocity < 0 || MathF.Abs(velocity) <= AutoScrollVelocity * SnapThreshold)
        {
            velocity = desiredVelocity = 0;
            Snap();
            return;
        }
        position += velocity * DeltaTime;
        if (!IsBounded)
            position = (position % paddedItemCount + paddedItemCount) % paddedItemCount;
        else if (position < 0 || position > MaxPosition)
            Snap();
        desiredPosition = position;
    }

    /// <returns>Whether the list must still move.</returns>
    bool Snap()
    {
        hasSnapped = true;
        var lastItemPosition = MathF.Max(0, Deficit + PagePadding / CellLength + (ItemCount - ItemsPerPage));
        // During a scroll the target is snapped, not the place the list is just passing.
        var unsnapped = isAutoScrolling ? desiredPosition : position;
        var step = SnapMode == SnapMode.Page ? ItemsPerPage : 1;
        var end = SnapMode switch
        {
            SnapMode.Page => paddedItemCount - ItemsPerPage,
            SnapMode.Item => MathF.Ceiling(lastItemPosition),
            _ => lastItemPosition,
        };
        // Only a remainder just above a step counts as rest: with step 1, 2.005 does, but 2.995
        // still moves to 3.
        var isAtRest = SnapMode == SnapMode.NoSnap || MathF.Abs(unsnapped) % step <= MinMovement;
        if (isAtRest && (!IsBounded || (position >= 0 && position <= end)))
            return false;
        // With four items per page, 9 / 4 = 2.25 rounds to 2, which gives position 8.
        var target = SnapMode == SnapMode.NoSnap ? unsnapped : MathF.Round(unsnapped / step) * step;
        desiredPosition = IsBounded ? Math.Clamp(target, 0, end) : target;
        isAutoScrolling = true;
        return true;
    }

    void AutoScroll()
    {
        // The speed is proportional to the distance, so the list slows down as it gets closer.
        desiredVelocity = (desiredPosition - position) * AutoScrollVelocity;
        var minVelocity = AutoScrollVelocity * SnapThreshold;
        if (MathF.Abs(desiredVelocity) < minVelocity)
        {
            if (Snap())
                desiredVelocity = (desiredPosition - position) * AutoScrollVelocity;
            var remaining = desiredPosition - position;
            if (desiredVelocity * remaining <= 0 || MathF.Abs(remaining) < MinMovement)
            {
                StopAtTarget();
                isAutoScrolling = false;
                desiredVelocity = 0;
                // Comes after the position and the flag are set, so handlers find the list at
                // rest.
                EventAutoScrollFinished?.Invoke();
            }
            else
            {
                // Without a minimum speed the approach would become ever slower near the target.
                desiredVelocity = MathF.Sign(desiredVelocity) * minVelocity;
            }
        }
        velocity = CalculateAutoVelocity();
        position += velocity * DeltaTime;
        // The step went past the target. isAutoScrolling stays set, so a later call ends the
        // scroll and raises the event.
        if ((desiredPosition - position) * velocity < 0 && velocity * desiredVelocity > 0)
            StopAtTarget();
        // Continues at the other end.
        if (position < 0 && desiredPosition < position)
            (position, desiredPosition) = (position + paddedItemCount, desiredPosition + paddedItemCount);
        else if (position >= paddedItemCount && desiredPosition > position)
            (position, desiredPosition) = (position - paddedItemCount, desiredPosition - paddedItemCount);
    }

    void StopAtTarget()
    {
        velocity = 0;
        // The remainder keeps the sign, so two lengths are added first: with 10 items, -3 becomes
        // 17 and then 7.
        position = desiredPosition = (desiredPosition + 2 * paddedItemCount) % paddedItemCount;
    }

    /// <summary>Slows down at once and speeds up gradually.</summary>
    float CalculateAutoVelocity() =>
        MathF.Abs(desiredVelocity) < MathF.Abs(velocity) && velocity * desiredVelocity >= 0 ? desiredVelocity : CalculateSmoothAutoVelocity();
}
