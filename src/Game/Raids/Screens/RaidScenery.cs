using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// The land of a raid with the place of the stage behind it. A narrow window sees all of the road, smaller; the board at its side
/// keeps its size. In a wide one both stay in the middle.
/// </summary>
sealed class RaidScenery : Layout
{
    /// <summary>Where the land ends, and where the places behind it begin, from the upper edge of their drawings.</summary>
    const float Horizon = 446, PlaceHorizon = 450;

    /// <summary>This part of the window belongs to the board.</summary>
    const float BesideRoad = 560;

    /// <summary>The land hides the rest.</summary>
    static readonly Vector2 seen = new(1920, 500);

    /// <summary>For windows that are wider than any canvas.</summary>
    const float BeyondCanvas = 1320;

    static readonly SKColor dusk = new(0xffdcd4ff);
    static readonly ConcurrentDictionary<Backgrounds, Picture> places = [];

    /// <summary>The middle, and for the widest windows its mirror images at the sides.</summary>
    readonly Image[] place = [new(), new() { Scale = new(-1, 1) }, new() { Scale = new(-1, 1) }];

    readonly Node road;
    readonly Node board;

    public RaidScenery(Node road, Node board)
    {
        (this.road, this.board) = (road, board);
        road.Pivot = new(0);
        road.Size = board.Size = Sheet.Whole;
        this.Fill();
        Children = [.. place, new Image("raids/dusk") { PinnedTo = Anchors.WholeTop, SizeDelta = new(BeyondCanvas, 260), Fit = PictureFit.Stretch }, road, board];
    }

    public Backgrounds Background
    {
        set
        {
            foreach (var image in place)
                image.Picture = Place(value);
        }
    }

    protected override Vector2 MeasureChildren(float width) => Sheet.Whole;

    protected override void Arrange(Vector2 room)
    {
        var (sheet, free) = (Sheet.Whole, room.X - Sheet.Whole.X);
        var scale = MathF.Min(1, (room.X - BesideRoad) / (sheet.X - BesideRoad));
        road.Scale = new(scale);
        Put(road, MathF.Max(0, free / 2), room.Y - sheet.Y, sheet);
        Put(board, free < 0 ? free : free / 2, room.Y - sheet.Y, sheet);

        // It grows until it covers the sky.
        var horizon = room.Y - (sheet.Y - Horizon) * scale;
        var size = seen * MathF.Max(room.X / seen.X, horizon / PlaceHorizon);
        foreach (var (index, image) in place.Index())
            Put(image, (room.X - size.X) / 2 + (index == 2 ? -1 : index) * size.X, horizon - PlaceHorizon * size.X / seen.X, size);
    }

    /// <summary>What is seen of a place, in the light of the land.</summary>
    static Picture Place(Backgrounds background) => places.GetOrAdd(background, static background =>
        Pictures.Get($"raids/place-{background.ToString().ToLowerInvariant()}").Cut(SKRect.Create(seen.X, seen.Y), dusk));
}
