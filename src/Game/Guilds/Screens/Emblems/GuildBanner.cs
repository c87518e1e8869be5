namespace Brindlefog;

/// <summary>A swinging banner in the colour of a guild, with its emblem.</summary>
sealed class GuildBanner : Node
{
    /// <summary>Degrees to each side, and seconds for a whole swing.</summary>
    const float Swing = 1, Period = 4;

    /// <summary>Empty part of the image above the cloth, relative to its height.</summary>
    const float AboveCloth = .055f;

    readonly Image cloth = new("guild/banner") { Fit = PictureFit.Stretch };
    readonly Image pole = new("guild/banner_pole") { PinnedTo = Anchors.Top, Pivot = new(.5f) };
    readonly Image emblem = new() { PinnedTo = Anchors.Top, Pivot = new(.5f, 1) };
    readonly Node hanging = new() { PinnedTo = Anchors.Fill, Pivot = new(.5f, 1) };

    public GuildBanner()
    {
        cloth.Fill();
        hanging.Children = [cloth, emblem];
        Children = [hanging, pole];
    }

    public float EmblemSize { get; init; } = 292;

    /// <summary>Shown on the cloth, and swings with it.</summary>
    public Node? Content { init => hanging.Add(value); }

    public void Show(Picture emblem, SKColor color)
    {
        (this.emblem.Picture, cloth.Tint) = (emblem, color);
        this.emblem.Size = new(EmblemSize);
        this.emblem.Position = new(0, -.19f * EmblemSize);
        pole.Width = 1.12f * Width;
        hanging.Position = new(0, AboveCloth * Height);
    }

    protected override void OnUpdate() => hanging.Rotation = Swing * MathF.Sin((float)(Stage!.Loop.Time % Period / Period) * MathF.Tau);
}
