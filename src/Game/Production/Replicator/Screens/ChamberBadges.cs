/*
 * Shows the shard limit of a chamber on a chip in the middle, and around it the badges of a minion
 * while there is one. MaxCards and Minion can be set in either order, because both setters end in
 * ShowCards, which builds the text anew. Whether minionBadges is active is the only record that a
 * minion is there, so that flag decides between the two forms of the text.
 */
namespace Brindlefog;

/// <summary>The badges on a chamber: how many shards it accepts, and what a card would show of its minion.</summary>
sealed class ChamberBadges : Node
{
    readonly Chip cards = new("cards") { PinnedTo = Anchors.Center };
    readonly MinionBadges minionBadges = new() { Active = false };

    public ChamberBadges()
    {
        Size = new(Chamber.DesignSize.X, 58);
        IgnoresPointer = true;
        Children = [cards, minionBadges];
    }

    /// <summary>The most shards that a minion may have here.</summary>
    public string MaxCards
    {
        get;
        set
        {
            field = value;
            ShowCards();
        }
    } = "";

    public AvatarTrainerSmallListItemView.VM? Minion
    {
        set
        {
            minionBadges.Active = value is not null;
            if (value is not null)
                minionBadges.Setup(value);
            // Runs after Setup, because the text takes the shards from the view model that Setup
            // has just stored.
            ShowCards();
        }
    }

    /// <summary>
    /// With 30 shards and a limit of 50 the chip reads "30 / 50", and without a minion just "50".
    /// </summary>
    void ShowCards() => cards.Text = minionBadges.Active ? $"{minionBadges.ViewModel.Avatar.Shards} / {MaxCards}" : MaxCards;

    sealed class MinionBadges : View<AvatarTrainerSmallListItemView.VM>
    {
        readonly LevelBadge power = new() { PinnedTo = Anchors.Left, Pivot = new(.5f), Position = new(40, 0) };
        readonly Icon rarity = new("", 56) { PinnedTo = Anchors.Right, Pivot = new(.5f), Position = new(-40, 0) };
        readonly Icon type = new("", 54) { PinnedTo = Anchors.Left, Pivot = new(.5f), Position = new(40, 60) };
        readonly MapAlert alert = new(56) { PinnedTo = Anchors.Right, Pivot = new(.5f), Position = new(-66, 150) };
        readonly Icon[] stars = [Star(0), Star(1)];

        public MinionBadges()
        {
            PinnedTo = Anchors.Fill;
            IgnoresPointer = true;
            Children = [power, rarity, type, alert, .. stars];
            Observe(vm => power.Text = vm.LevelText);
            Observe(vm => alert.SetStatus(vm.IsAlertVisible));
        }

        public override void Setup(AvatarTrainerSmallListItemView.VM viewModel)
        {
            base.Setup(viewModel);
            var minion = viewModel.Avatar;
            (rarity.IconName, type.IconName) = (Icon.NameOf(minion.Rarity), Icon.NameOf(minion.Type));
            // Evolution level 0 shows no star, 1 only the first, and 2 or more both.
            for (var i = 0; i < stars.Length; i++)
                stars[i].Active = i < minion.EvolutionLevel;
        }

        static Icon Star(int index) => new("star", 46) { PinnedTo = Anchors.Right, Pivot = new(.5f), Position = new(-40, 54 + 38 * index) };
    }
}
