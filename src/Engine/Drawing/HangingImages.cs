namespace Engine;

/// <summary>
/// A picture as it hangs askew. The processor needs twenty times as long to turn a pixel as to copy it, so what hangs still is turned
/// once. What swings gets no image.
/// </summary>
sealed class HangingImages(ImageMemory memory) : ImageShelf(memory)
{
    const int SteadyAfter = 3;

    /// <summary>A whole board of notes can be made of one drawing.</summary>
    const int Most = 32;

    readonly Dictionary<Hanging, (long Frame, int Frames)> seen = [];

    /// <param name="upright">The picture in the size it is shown at.</param>
    /// <returns>None while it hasn't hung like this for some frames.</returns>
    public SKImage? Find(in Hanging hanging, SKImage upright)
    {
        SKImage? made;
        lock (Gate)
        {
            for (var i = Images.Count - 1; i >= 0; i--)
                if (Images[i].Hanging == hanging)
                    return Use(i);
            made = !IsDisposed && IsSteady(hanging) ? Turn(hanging, upright) : null;
        }
        if (made != null)
            Memory.Tidy();
        return made;
    }

    bool IsSteady(in Hanging hanging)
    {
        if (seen.Count > 2 * Most)
            seen.Clear();
        var (frame, frames) = seen.GetValueOrDefault(hanging);
        if (frame != PaintedFrame.Number)
            seen[hanging] = (PaintedFrame.Number, ++frames);
        return frames >= SteadyAfter;
    }

    SKImage? Turn(in Hanging hanging, SKImage upright)
    {
        seen.Remove(hanging);
        using var surface = SKSurface.Create(new SKImageInfo(hanging.Size.Width, hanging.Size.Height));
        if (surface == null)
            return null;
        surface.Canvas.SetMatrix(hanging.ToImage);
        Picture.PaintStretched(surface.Canvas, upright, hanging.Box);
        var turned = surface.Snapshot();
        Keep(new KeptImage(this, turned) { Hanging = hanging }, Most);
        return turned;
    }
}
