using SkiaSharp;

namespace Engine.Figures;

/// <summary>A living minion: plays animations and draws itself with its ground point at 0,0, looking right.</summary>
public sealed class Figure
{
    readonly FigureLibrary library;
    readonly string?[] parts;
    readonly Joint[] joints;
    readonly Placement[] placements;

    public Figure(FigureLibrary library, FigureLook look)
    {
        this.library = library;
        Look = look;
        parts = [.. look.Parts];
        joints = new Joint[parts.Length];
        placements = new Placement[parts.Length];
        Pose(null, 0);
    }

    public FigureLook Look { get; }

    public bool Mirrored { get; set; }

    /// <summary>Stands as in this moment of an animation.</summary>
    public void Pose(string? animation, float time)
    {
        Array.Fill(joints, Joint.AtRest);
        if (animation is not null)
            Look.Build.Find(animation)?.Sample(time, joints);
        Look.Build.Place(Look.Rests, joints, placements);
    }

    /// <summary>Exchanges the part in a slot; null takes it off.</summary>
    public void Wear(string slot, string? part)
    {
        if (Look.Build.SlotOf(slot) is var index and >= 0)
            parts[index] = part;
        else
            Log.Warning($"Figures: {Look.Name} has no slot '{slot}'");
    }

    public void Draw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Scale(Mirrored ? -Look.Scale : Look.Scale, Look.Scale);
        foreach (var slot in Look.Build.DrawOrder)
        {
            if (parts[slot] is not { } part)
                continue;
            canvas.Save();
            canvas.Concat(placements[slot].ToMatrix());
            canvas.DrawPicture(library.Parts.Get(part).Picture);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
