namespace Brindlefog;

/// <summary>A running boost with its remaining time, drawn as a charm on a string. It swings during the last minutes.</summary>
public sealed class AdsInfoItemUI : View<AdsInfoItemUI.VM>
{
    /// <summary>Length of the string above the charm.</summary>
    const float CordLength = 22;

    /// <summary>The swinging during the last minutes: its period in seconds, and its angle in degrees.</summary>
    const double SwingPeriod = .9;
    const float SwingAngle = 5;

    readonly Icon icon = new("", 62);
    readonly DynamicFont timer = new(FontStyle.Value) { FontSize = 26, Shrinks = true };

    public AdsInfoItemUI()
    {
        Size = new(92, 112);
        // It swings around the upper end of its string.
        Pivot = new(.5f, 1.2f);
        Add(new Column(-2) { PinnedTo = Anchors.Center, Width = 84, Children = [icon, timer] });
        Observe(vm => Active = vm.IsActive);
        Observe(vm => icon.IconName = vm.IconName);
        Observe(vm => timer.Text = vm.TimerText);
        Observe(vm => timer.Color = vm.IsNearlyOver ? Palette.Warning : Palette.Text);
    }

    /// <summary>Switched off where the charms overlap.</summary>
    public bool ShowsTime { set => timer.IsVisible = value; }

    protected override bool StretchesByDefault => false;

    protected override void OnActivated()
    {
        Scale = new(1, .2f);
        this.ScaleTo(1, .35, Ease.OutBack);
    }

    protected override void OnUpdate() =>
        Rotation = ViewModel.IsNearlyOver ? SwingAngle * (float)Math.Sin(Stage!.Loop.Time * Math.Tau / SwingPeriod) : 0;

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.DrawBox(Size.X / 2 - 2, -CordLength, 4, CordLength + 8, 2, Palette.Rim);
        canvas.DrawOutlinedBox(6, 4, Size.X - 12, Size.Y - 8, 16, Palette.PanelEdge);
        canvas.DrawBox(11, 9, Size.X - 22, Size.Y - 18, 12, Palette.Ground);
    }

    public sealed class VM : ViewModel
    {
        static readonly TimeSpan lastMinutes = TimeSpan.FromMinutes(5);

        public VM(AdBonus boost)
        {
            IconName = boost.IconName;
            observe(boost, its => ShowTime(its.RemainingDuration));
            observe(boost, its => IsActive = its.IsActive);
        }

        public string IconName { get; }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        public bool IsActive { get; private set => setProperty(ref field, value); }

        public bool IsNearlyOver { get; private set => setProperty(ref field, value); }

        /// <summary>Shows a single unit, such as minutes, because there is no space for more.</summary>
        void ShowTime(TimeSpan remaining)
        {
            TimerText = remaining > TimeSpan.Zero ? Stringonicer.FormatTimeShort(remaining) : Localizer.L(LC.ADS_EXTEND);
            IsNearlyOver = remaining < lastMinutes;
        }
    }
}
