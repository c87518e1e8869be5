namespace Brindlefog;

/// <summary>A player as the others see him: his picture in its frame, and his name where there is a text for it.</summary>
public sealed class PublicProfileDisplay : Node
{
    readonly PlayerPicture picture;
    CancellationTokenSource? loading;

    /// <param name="size">Frames are shown from 128 on.</param>
    public PublicProfileDisplay(float size = 80)
    {
        Size = new(size);
        Children = [picture = new(size)];
    }

    /// <summary>Stands wherever its screen puts it. Names are as players made them up: the text has to be without markup.</summary>
    public DynamicFont? PlayerNameText { get; init; }

    /// <summary>A golden ring where there is no frame: it is the player's own.</summary>
    public bool IsOwn { get => picture.IsOwn; set => picture.IsOwn = value; }

    /// <summary>What a press on the picture does.</summary>
    public Action Pressed
    {
        init
        {
            Pointer.Click = _ => value();
            Pointer.Cursor = PointerCursor.Hand;
        }
    }

    /// <param name="profile">None for somebody whom nobody knows.</param>
    public void Show(PublicProfileData? profile)
    {
        PlayerNameText?.Text = profile?.Name ?? "";
        (picture.Number, picture.Frame) = (profile?.ProfilePicture ?? 0, profile?.ProfileFrame ?? 0);
        DropPhoto();
        if (profile is not null && ModuleManager.GetModule<SocialPictures>() is { } pictures)
            LoadPhoto(pictures, profile).Forget();
    }

    protected override void OnDestroyed() => DropPhoto();

    /// <summary>Comes later. Until then, and where there is none, the picture of the game is shown.</summary>
    async Task LoadPhoto(SocialPictures pictures, PublicProfileData profile)
    {
        var own = loading = new CancellationTokenSource();
        var photo = await pictures.Load(profile, own.Token);
        if (own.IsCancellationRequested)
            photo?.Dispose();
        else
            picture.Photo = photo;
    }

    /// <summary>Also one that is still on its way: it would show the wrong face.</summary>
    void DropPhoto()
    {
        loading?.Cancel();
        loading = null;
        picture.Photo?.Dispose();
        picture.Photo = null;
    }
}
