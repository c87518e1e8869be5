namespace Brindlefog;

/// <summary>The remaining ad-free time, in the corner of a fight's result. Hidden if there is none.</summary>
sealed class FreeAdTimeChip : View<FreeAdTimeUI.VM>
{
    public FreeAdTimeChip()
    {
        (PinnedTo, Position) = (Anchors.BottomRight, new(-32, 32));
        var chip = new Chip("quiet");
        Children = [chip];
        Observe(vm => chip.Text = vm.Time);
        Observe(vm => chip.Active = vm.IsAdFreeActive);
    }

    protected override bool StretchesByDefault => false;
}
