using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// The landscape of a raid, and behind it the place where the current stage is fought. In a narrow window the road shrinks, but the
/// notice board keeps its size. In a wide one both stay in the middle.
/// </summary>
sealed class RaidScenery : Layout
{
    /// <summary>The Y positions of the horizon in the pictures of the landscape and of the places.</summary>
    const float Horizon = 446, PlaceHorizon = 450;

    /// <summary>The width reserved for the notice board.</summary>
    const float BoardWidth = 560;

    /// <summary>The visible part of a place's picture; the landscape hides the rest.</summary>
    static readonly Vector2 visibleSize = new(1920, 500);

    /// <summary>Extra width for windows that are wider than the canvas.</summary>
    const float ExtraWidth = 1320;

    static readonly SKColor duskColor = new(0xffdcd4ff);
    static readonly ConcurrentDictionary<Backgrounds, Picture> pictures = [];

    /// <summary>From left to right: the picture between two mirrored copies for very wide windows.</summary>
    readonly Image[] placeImages = [new() { Scale = new(-1, 1) }, new(), new() { Scale = new(-1, 1) }];

    readonly Node road;
    readonly Node board;

    public RaidScenery(Node road, Node board)
    {
        (this.road, this.board) = (road, board);
        road.Pivot = new(0);
        road.Size = board.Size = FixedLayout.DesignSize;
        this.Fill();
        Children = [.. placeImages, new Image("raids/dusk") { PinnedTo = Anchors.TopEdge, SizeDelta = new(ExtraWidth, 260), Fit = PictureFit.Stretch }, road, board];
    }

    public Backgrounds Background
    {
        set
        {
            foreach (var image in placeImages)
                image.Picture = GetPicture(value);
        }
    }

    protected override Vector2 MeasureChildren(float width) => FixedLayout.DesignSize;

    protected override void Arrange(Vector2 space)
    {
        var (design, freeWidth) = (FixedLayout.DesignSize, space.X - FixedLayout.DesignSize.X);
        var scale = MathF.Min(1, (space.X - BoardWidth) / (design.X - BoardWidth));
        road.Scale = new(scale);
        Put(road, MathF.Max(0, freeWidth / 2), space.Y - design.Y, design);
        Put(board, freeWidth < 0 ? freeWidth : freeWidth / 2, space.Y - design.Y, design);

        // Scale the place until it covers the sky.
        var horizon = space.Y - (design.Y - Horizon) * scale;
        var size = visibleSize * MathF.Max(space.X / visibleSize.X, horizon / PlaceHorizon);
        // The copies overlap the picture by a pixel, otherwise a dark line is visible between them.
        foreach (var (index, image) in placeImages.Index())
            Put(image, (space.X - size.X) / 2 + (index - 1) * (size.X - 1), horizon - PlaceHorizon * size.X / visibleSize.X, size);
    }

    /// <summary>The visible part of a place's picture, tinted to match the landscape.</summary>
    static Picture GetPicture(Backgrounds background) => pictures.GetOrAdd(background, static background =>
        Pictures.Get($"raids/place-{background.ToString().ToLowerInvariant()}").Crop(SKRect.Create(visibleSize.X, visibleSize.Y), duskColor));
}
