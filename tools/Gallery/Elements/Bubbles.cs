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
            Say("Down here!", new(-560, 220), SpeechBubble.Side.Bottom, 0),
            Say("Here, too.", new(0, 220), SpeechBubble.Side.Bottom, 1),
            Say("Up here!", new(560, 220), SpeechBubble.Side.Top, .7f),
            Say("No.", new(-560, -120), SpeechBubble.Side.Bottom, .5f),
            Say("To the left, where the soup is. It was soup until Tuesday.", new(0, -120), SpeechBubble.Side.Left, .2f),
            Say("To the right. There is nothing to the right.", new(560, -120), SpeechBubble.Side.Right, .8f),
        ],
    };

    static SpeechBubble Say(string text, Vector2 place, SpeechBubble.Side side, float at) =>
        new() { Text = text, TailSide = side, TailAt = at, PinnedTo = Anchors.Center, Pivot = new(.5f), Position = place, MaxSize = new(400, 600) };
}
