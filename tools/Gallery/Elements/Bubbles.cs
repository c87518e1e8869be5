/*
 * Shows six bubbles in two rows around the centre of the window. They differ in the side and
 * position of their tails and in the length of their texts, so that short and wrapped ones can be
 * compared.
 */
namespace Gallery;

/// <summary>Speech bubbles with their pointers on every side.</summary>
sealed class Bubbles() : Entry("Elements")
{
    public override Node Create() => new Node
    {
        PinnedTo = Anchors.Fill,
        Children =
        [
            new NightSky(),
            CreateBubble("Down here!", new(-560, 220), SpeechBubble.Side.Bottom, 0),
            CreateBubble("Here, too.", new(0, 220), SpeechBubble.Side.Bottom, 1),
            CreateBubble("Up here!", new(560, 220), SpeechBubble.Side.Top, .7f),
            CreateBubble("No.", new(-560, -120), SpeechBubble.Side.Bottom, .5f),
            CreateBubble("To the left, where the soup is. It was soup until Tuesday.", new(0, -120), SpeechBubble.Side.Left, .2f),
            CreateBubble("To the right. There is nothing to the right.", new(560, -120), SpeechBubble.Side.Right, .8f),
        ],
    };

    /// <summary>
    /// Anchor and pivot are both in the middle, so the position is that of the bubble's centre, and
    /// bubbles of different sizes stay aligned.
    /// </summary>
    static SpeechBubble CreateBubble(string text, Vector2 position, SpeechBubble.Side side, float tailPosition) =>
        new()
        {
            Text = text, TailSide = side, TailPosition = tailPosition,
            PinnedTo = Anchors.Center, Pivot = new(.5f), Position = position, MaxSize = new(400, 600),
        };
}
