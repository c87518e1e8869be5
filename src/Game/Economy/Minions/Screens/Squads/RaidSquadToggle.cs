namespace Brindlefog;

/// <summary>The banner of a squad. A click opens the squad and uses it for raids from now on.</summary>
public sealed partial class RaidSquadToggle : View<RaidSquadToggle.VM>
{
    /// <summary>One for each squad index.</summary>
    public static readonly IReadOnlyList<string> PictureNames = ["squad/egg", "squad/sock", "squad/snail", "squad/tomato"];

    readonly Banner banner;

    public RaidSquadToggle()
    {
        Children = [banner = new Banner { Clicked = () => ViewModel.SelectAndActivateGroup() }];
        Observe(vm => banner.SetWithoutNotify(vm.IsViewedSquad));
        Observe(vm => banner.IsLocked = vm.IsLocked);
        Observe(vm => banner.IsSentToRaids = vm.IsCurrentRaidSquad);
    }

    public override void Setup(VM viewModel)
    {
        banner.Squad = viewModel.SquadIndex;
        base.Setup(viewModel);
    }

    /// <summary>Hangs from the upper edge. The selected one is lower, larger and brighter.</summary>
    sealed class Banner : Toggle
    {
        static readonly SKColor shade = new(0xffa79fc4);

        readonly PressAnimation pressAnimation;
        readonly Image cloth = new() { PinnedTo = Anchors.Top, Pivot = new(.5f, 1), Size = new(150, 190) };
        readonly Icon sword = new("attack", 76) { PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-14, 24), Rotation = -8 };
        readonly Icon padlock = new("lock", 78) { PinnedTo = Anchors.Center, Position = new(0, -2) };

        public Banner()
        {
            pressAnimation = new(this, UpdateCloth);
            Size = new(150, 190);
            cloth.Children = [sword, padlock];
            Add(cloth);
            OnStateChanged();
            UpdateCloth();
        }

        public int Squad { set => cloth.Picture = Pictures.Get(PictureNames[value]); }

        public bool IsLocked { set => padlock.Active = value; }

        public bool IsSentToRaids { set => sword.Active = value; }

        protected override void OnClick()
        {
            if (IsOn)
                return;
            ButtonSFX.Play(ButtonSFX.SoundType.Open);
            Clicked?.Invoke();
        }

        protected override void OnStateChanged()
        {
            pressAnimation.Update(looksPressed: IsOn);
            cloth.Tint = IsOn ? SKColors.White : shade;
        }

        void UpdateCloth()
        {
            // The cord in the picture is longer than what is visible, so its end never shows when the banner moves.
            cloth.Scale = new(.88f + .12f * pressAnimation.PressAmount + .03f * pressAnimation.HoverAmount);
            cloth.Position = new(0, 14 - 14 * pressAnimation.PressAmount);
        }
    }
}
