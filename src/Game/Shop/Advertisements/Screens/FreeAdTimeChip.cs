namespace Brindlefog;

/// <summary>In the corner of a fight's result: how much longer nobody has to watch anything. Who has to sees nothing.</summary>
sealed class FreeAdTimeChip : View<FreeAdTimeUI.VM>
{
    public FreeAdTimeChip()
    {
        (PinnedTo, Position) = (Anchors.BottomRight, new(-32, 32));
        var chip = new Chip("quiet");
        Children = [chip];
        Follow(vm => chip.Text = vm.Time);
        Follow(vm => chip.Active = vm.IsAdFreeActive);
    }

    protected override bool TakesAllRoom => false;
}
