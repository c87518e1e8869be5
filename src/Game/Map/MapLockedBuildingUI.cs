/*
 * Builds the popup's fixed layout in the constructor and leaves the stand and the medal empty.
 * Setup then fills in the texts and puts the building's picture in both places. The stand sits
 * between the two scenery images, so the building appears behind the front one. The texts are read
 * once per Setup, since nothing here follows the view model afterwards.
 */
namespace Brindlefog;

/// <summary>Shows the locked building behind a rope, with a watchman.</summary>
public sealed partial class MapLockedBuildingUI : Popup<MapLockedBuildingUI.VM>
{
    /// <summary>
    /// Tints the large cutout only; the medal shows the same picture untinted.
    /// </summary>
    static readonly SKColor night = new(0xffa99cd8);

    readonly Node stand;
    readonly Node medal;
    readonly DynamicFont stage;
    readonly DynamicFont description;

    public MapLockedBuildingUI()
    {
        Content = new Column(Metrics.Gap)
        {
            Children =
            [
                new Node
                {
                    // The children hang from the top left corner and negative Y leads down: the
                    // stand at -388 is 82 above the bottom edge.
                    Size = new(900, 470),
                    Children =
                    [
                        new Image("map/closed") { PinnedTo = Anchors.TopLeft },
                        (stand = new Node { PinnedTo = Anchors.TopLeft, Size = Vector2.Zero, Position = new(470, -388), Scale = new(1.04f) }),
                        new Image("map/closed-front") { PinnedTo = Anchors.TopLeft, Position = new(0, 10) },
                        (stage = new DynamicFont(FontStyle.Title1)
                        {
                            Color = Palette.Ink, HasOutline = false, FontSize = 50, Shrinks = true, MaxSize = new(236, 70),
                            PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(198, -308), Rotation = 2,
                        }),
                    ],
                },
                new Row(36)
                {
                    Children =
                    [
                        (medal = new Medal()),
                        (description = new DynamicFont(FontStyle.Description) { MaxSize = new(720, float.PositiveInfinity) }),
                    ],
                },
            ],
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        Frame.Title = viewModel.TitleText;
        description.Text = viewModel.DescriptionText;
        stage.Text = viewModel.StageText;
        var picture = "map#" + HousePicture.NameOf(viewModel.Building);
        // Assigning Children replaces the picture of an earlier Setup instead of adding a second
        // one.
        stand.Children = [new Cutout(picture) { PinnedTo = Anchors.Center, Tint = night }];
        medal.Children = [new Image(picture) { Fit = PictureFit.Within, Size = new(112, 104), PinnedTo = Anchors.Center, Position = new(0, 2) }];
    }

    sealed class Medal : Node
    {
        public Medal() => Size = new(144);

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            // Strokes lie centred on the radius of 66: the ink, 14 wide, covers 59 to 73, and the
            // gold, 6 wide, 63 to 69. Gold has to come last and leaves 4 of ink on either side.
            canvas.DrawCircle(72, 72, 66, Paints.Fill(Palette.RibbonBottom));
            canvas.DrawCircle(72, 72, 66, Paints.Stroke(Palette.Ink, 14));
            canvas.DrawCircle(72, 72, 66, Paints.Stroke(Palette.Gold, 6));
        }
    }
}
