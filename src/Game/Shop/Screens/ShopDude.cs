namespace Brindlefog;

/// <summary>The shopkeeper with his speech bubble.</summary>
public sealed partial class ShopDude : View<ShopDude.VM>
{
    readonly ShopDudePicture picture = new() { PinnedTo = Anchors.Bottom };
    readonly SpeechBubble bubble = new() { PinnedTo = Anchors.TopLeft, Pivot = new(0, 0), TailPosition = .12f };
    double lastSpeechTime;

    /// <param name="width">Of the drawing.</param>
    public ShopDude(float width)
    {
        picture.LayoutScale = width / picture.Width;
        Size = picture.Size * picture.LayoutScale;
        IgnoresPointer = true;
        PlaceBubble(104, 26);
        Children = [picture, bubble];
        Observe(vm => picture.Look = vm.Mood);
        Observe(vm => Speak(vm.Speech));
    }

    /// <summary>Seconds of silence after which he says something. 0 means never.</summary>
    public double IdleDelay { get; init; }

    /// <summary>Moves the bubble's lower left corner this far right of, and below, the shopkeeper's upper left one.</summary>
    public void PlaceBubble(float left, float top, float width = 450)
    {
        bubble.Position = new(left, -top);
        bubble.MaxSize = new(width, float.PositiveInfinity);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IdleDelay <= 0 || Stage!.Loop.Time - lastSpeechTime < IdleDelay)
            return;
        lastSpeechTime = Stage.Loop.Time;
        ViewModel.Chat();
    }

    void Speak(string speech)
    {
        lastSpeechTime = Stage?.Loop.Time ?? 0;
        if (bubble.Text != speech)
            bubble.Label.SetText(speech);
    }
}
