namespace Brindlefog;

/// <summary>
/// A bar for one league, from its last rank on the left to its first on the right, with the zones for relegation and promotion.
/// The player's picture moves to the new rank.
/// </summary>
public sealed class LeagueChangeSliderUI : View<LeagueChangeSliderUI.VM>
{
    const float Rim = 3, MinZoneForText = 200, MinHalfTextWidth = 95, PictureSize = 92, MoveTime = .7f, DotSpacing = 44;

    readonly DynamicFont lowText = CreateText(), highText = CreateText();
    readonly PlayerPicture ownSpotIndicator = new(PictureSize) { IsOwn = true, PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Active = false };
    float value, targetValue;
    Animation? animation;

    public LeagueChangeSliderUI()
    {
        IgnoresPointer = true;
        Children = [lowText, highText, ownSpotIndicator];
    }

    /// <summary>The player whose rank is shown.</summary>
    public PublicProfileData? Owner { set => ownSpotIndicator.PictureIndex = value?.ProfilePicture; }

    public override void Setup(VM viewModel)
    {
        var wasShown = ownSpotIndicator.Active;
        base.Setup(viewModel);
        (lowText.Text, highText.Text) = (viewModel.LowText, viewModel.HighText);
        ownSpotIndicator.Active = viewModel.InLeage;
        targetValue = viewModel.Value;
        if (!wasShown)
            value = targetValue;
        AnimateToTarget();
        InvalidateMeasure();
        Invalidate();
    }

    /// <summary>A change that happened during a fight is animated on return.</summary>
    protected override void OnActivated() => AnimateToTarget();

    protected override void Arrange(Vector2 space)
    {
        var zone = ViewModel.UpDownPercentage * space.X;
        var isTextInside = zone >= MinZoneForText;
        foreach (var (text, middle, color) in new[] { (lowText, zone / 2, ViewModel.LowColor), (highText, space.X - zone / 2, ViewModel.HighColor) })
        {
            text.FontSize = isTextInside ? 32 : 28;
            text.HasOutline = isTextInside;
            text.Color = isTextInside ? Palette.Text : color.Light;
            text.Size = new(MathF.Max(zone - 24, 2 * MinHalfTextWidth), 44);
            text.At(Math.Clamp(middle, MinHalfTextWidth, space.X - MinHalfTextWidth), isTextInside ? space.Y / 2 : space.Y + 26);
        }
        SetValue(value);
        base.Arrange(space);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var (width, height, zone) = (Size.X, Size.Y, ViewModel.UpDownPercentage * Size.X);
        canvas.DrawOutlinedBox(Rim, Rim, width - 2 * Rim, height - 2 * Rim, height / 2 - Rim, Palette.Night);
        for (var x = zone + DotSpacing; x < width - zone - DotSpacing / 2; x += DotSpacing)
            canvas.DrawCircle(x, height / 2, 5, Paints.Fill(Palette.PanelEdge));
        DrawZone(0, zone, ViewModel.LowColor);
        DrawZone(width - zone, width, ViewModel.HighColor);

        void DrawZone(float left, float right, ButtonColor color)
        {
            canvas.Save();
            canvas.ClipRect(new SKRect(left, 0, right, height));
            canvas.DrawGradientBox(2 * Rim, 2 * Rim, width - 4 * Rim, height - 4 * Rim, height / 2 - 2 * Rim, color.Top, color.Bottom);
            canvas.DrawBox(height / 2, 3.4f * Rim, width - height, 7, 3, color.Light.MultiplyAlpha(.6f));
            canvas.Restore();
            var innerEdge = left > 0 ? left : right;
            canvas.DrawLine(innerEdge, 2 * Rim, innerEdge, height - 2 * Rim, Paints.Stroke(Palette.PanelEdge, 5));
        }
    }

    static DynamicFont CreateText() => new(FontStyle.Button)
    {
        Shrinks = true, Pivot = new(.5f), Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle, IgnoresPointer = true,
    };

    void AnimateToTarget()
    {
        animation?.Stop();
        animation = IsActiveInTree && value != targetValue ? Tween.To(() => value, SetValue, targetValue, MoveTime, Ease.InOutQuad, this) : null;
    }

    void SetValue(float newValue)
    {
        value = newValue;
        ownSpotIndicator.Position = new(PictureSize / 2 + value * (Size.X - PictureSize), Size.Y / 2);
    }

    /// <param name="upDownPercentage">The fraction of the league that is promoted; the same fraction is relegated.</param>
    /// <param name="value">1 for the first rank, towards 0 for the last.</param>
    /// <param name="league">From 0 (lowest).</param>
    public sealed class VM(float upDownPercentage, float value, int league, bool hasRank) : ViewModel
    {
        public float UpDownPercentage => upDownPercentage;

        public float Value => value;

        public bool InLeage => hasRank;

        public ButtonColor LowColor => ButtonColor.Red;

        /// <summary>There is no promotion from the highest league.</summary>
        public ButtonColor HighColor => league < Arena.HighestLeague ? ButtonColor.Green : ButtonColor.Gold;

        /// <summary>There is no relegation from the lowest league.</summary>
        public string LowText => league < 1 ? "" : Localizer.L(LC.ARENA_DROP);

        public string HighText => Localizer.L(league < Arena.HighestLeague ? LC.ARENA_PROMOTE : LC.ARENA_PODIUM);
    }
}
