namespace Brindlefog;

/// <summary>A player's picture in its frame, and optionally the name.</summary>
public sealed class PublicProfileDisplay : Node
{
    readonly PlayerPicture picture;
    CancellationTokenSource? loading;

    /// <param name="size">The frame is only shown from 128 on.</param>
    public PublicProfileDisplay(float size = 80)
    {
        Size = new(size);
        Children = [picture = new(size)];
    }

    /// <summary>Placed by the screen. It must not use markup, because players can choose any name.</summary>
    public DynamicFont? PlayerNameText { get; init; }

    /// <summary>Puts a golden ring around the player's own picture if it is too small for a frame.</summary>
    public bool IsOwn { get => picture.IsOwn; set => picture.IsOwn = value; }

    /// <summary>Called when the picture is clicked.</summary>
    public Action Clicked
    {
        init
        {
            Pointer.Click = _ => value();
            Pointer.Cursor = PointerCursor.Hand;
        }
    }

    /// <param name="profile">Null for an unknown player.</param>
    public void Show(PublicProfileData? profile)
    {
        PlayerNameText?.Text = profile?.Name ?? "";
        (picture.PictureIndex, picture.FrameIndex) = (profile?.ProfilePicture ?? 0, profile?.ProfileFrame ?? 0);
        RemovePhoto();
        if (profile is not null && ModuleManager.GetModule<SocialPictures>() is { } pictures)
            LoadPhoto(pictures, profile).Forget();
    }

    protected override void OnDestroyed() => RemovePhoto();

    /// <summary>The game's own picture is shown until the photo arrives, or if there is none.</summary>
    async Task LoadPhoto(SocialPictures pictures, PublicProfileData profile)
    {
        var cancellation = loading = new CancellationTokenSource();
        var photo = await pictures.Load(profile, cancellation.Token);
        if (cancellation.IsCancellationRequested)
            photo?.Dispose();
        else
            picture.Photo = photo;
    }

    /// <summary>Also cancels a photo that is still loading, because it would be that of the previous player.</summary>
    void RemovePhoto()
    {
        loading?.Cancel();
        loading = null;
        picture.Photo?.Dispose();
        picture.Photo = null;
    }
}
