namespace Engine;

/// <summary>The pictures of figures on cards and in lists, made in the background and shared by all cards.</summary>
sealed class StillPictures
{
    /// <summary>About as many as a long list and two popups show.</summary>
    readonly RecentItems<(FigureLook Look, int Size), Task<StillPicture>> recent = new(300);

    /// <summary>Sizes come in small steps, so that a card that grows while it appears does not ask for a picture in each frame.</summary>
    public static int SizeOf(float scale) => Math.Clamp((int)MathF.Ceiling(MathF.Log2(MathF.Max(scale, .01f)) * 4), -14, 8);

    public Task<StillPicture> Get(FigureLook look, int size) =>
        recent.Get((look, size), static key => Task.Run(() => StillPicture.Create(key.Look, MathF.Pow(2, key.Size / 4f))));
}
