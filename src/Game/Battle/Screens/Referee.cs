namespace Brindlefog;

/// <summary>
/// The referee, a bat that hangs from the upper edge. He sleeps until the fight starts, carries the clock, and is nervous in the
/// last seconds.
/// </summary>
sealed class Referee : Node
{
    const float DefaultSize = 70, HasteSize = 120;
    const float BreathTime = 2.6f, FlapTime = .34f;

    /// <summary>The opacity while a fighter is behind him, and the change of opacity per second.</summary>
    const float CoveringAlpha = .35f, FadeSpeed = 4;

    static readonly SKColor hasteColor = new(0xffffe79a);

    readonly DynamicFont time;
    readonly Cutout[] pictures;
    readonly Node body;
    Mood mood;

    public Referee()
    {
        PinnedTo = Anchors.Top;
        Pivot = new(.5f, 1);
        Size = Vector2.Zero;
        pictures = [new("fight/referee-asleep"), new("fight/referee"), new("fight/referee-haste")];
        Children =
        [
            (body = new Node { Size = Vector2.Zero, Children = pictures }),
            (time = new DynamicFont(FontStyle.Button) { FontSize = DefaultSize, Position = new(0, -74), Size = new(200, 130) }),
        ];
        SetMood(Mood.Asleep);
    }

    enum Mood { Asleep, Awake, Nervous }

    /// <summary>The text of the clock, which hops at each change.</summary>
    public string Time
    {
        set
        {
            if (time.Text == value)
                return;
            time.Text = value;
            time.StopAnimations();
            time.Scale = Vector2.One;
            if (time.IsActiveInTree)
                time.PunchScale(.2f, .4);
        }
    }

    /// <summary>Whether a fighter is behind the referee.</summary>
    public bool IsCoveringUnit { private get; set; }

    /// <summary>Changes his mood with the phase of the fight.</summary>
    public void SetPhase(bool isFighting, bool isHaste)
    {
        var newMood = !isFighting ? Mood.Asleep : isHaste ? Mood.Nervous : Mood.Awake;
        if (mood == newMood)
            return;
        SetMood(newMood);
        time.FontSize = isHaste ? HasteSize : DefaultSize;
        Tween.To(() => time.Color ?? Palette.Text, color => time.Color = color, isHaste ? hasteColor : Palette.Text, .5, node: time);
        body.Scale = new(.8f, 1.12f);
        body.ScaleTo(1, .4, Ease.OutBack);
    }

    protected override void OnUpdate()
    {
        var now = Stage!.Loop.Time;
        var bat = pictures[(int)mood];
        bat.Alpha = Math.Clamp(bat.Alpha + (IsCoveringUnit ? -FadeSpeed : FadeSpeed) * Stage.Loop.DeltaTime, CoveringAlpha, 1);
        // He breathes while asleep, sways while awake, and beats his wings in the last seconds.
        bat.Scale = mood switch
        {
            Mood.Asleep => new(1 + .015f * Wave(now, BreathTime), 1 - .02f * Wave(now, BreathTime)),
            Mood.Awake => Vector2.One,
            _ => new(1 + .05f * Wave(now, FlapTime), 1),
        };
        bat.Rotation = mood == Mood.Awake ? 1.5f * Wave(now, 2 * BreathTime) : 0;
    }

    static float Wave(double time, float seconds) => (float)Math.Sin(time / seconds * Math.Tau);

    void SetMood(Mood newMood)
    {
        mood = newMood;
        for (var i = 0; i < pictures.Length; i++)
            pictures[i].Active = i == (int)newMood;
        time.Active = newMood != Mood.Asleep;
    }
}
