/*
 * Stacks the upgradable stats, a line of three plain values and the skill. The upgrade and skill
 * view models stay the same for the life of the view model, so Setup passes them on once. Those of
 * the plain values are replaced at each refresh, so observers pass them on.
 */
namespace Brindlefog;

/// <summary>The stats of a minion, with the buttons that upgrade them.</summary>
public sealed partial class DetailStatView : View<DetailStatView.VM>
{
    const float Narrow = 1000;

    readonly DetailStatRowUpgradeButtonView healthUpgradeView = new("health", new(0xff5f2540));
    readonly DetailStatRowUpgradeButtonView attackUpgradeView = new("attack", new(0xff46477a));
    readonly DetailStatRowUpgradeButtonView speedUpgradeView = new("speed", new(0xff1b4058));
    readonly DetailStatRowView attackRateView = new("rate") { Grow = 1 };
    readonly DetailStatRowView critView = new("crit") { Grow = 1 };
    readonly DetailStatRowView evadeView = new("evade") { Grow = 1 };
    readonly DetailSkillView detailSkillView = new();

    public DetailStatView()
    {
        Children =
        [
            new Column(12)
            {
                Children =
                [
                    healthUpgradeView, attackUpgradeView, speedUpgradeView,
                    new Row(12) { Children = [attackRateView, critView, evadeView] },
                    detailSkillView,
                ],
            },
        ];
        Observe(vm => attackRateView.Setup(vm.AttackRateViewModel));
        Observe(vm => critView.Setup(vm.CritChanceViewModel));
        Observe(vm => evadeView.Setup(vm.EvadeChanceViewModel));
    }

    /// <summary>While this is true, changed numbers don't start to count.</summary>
    public bool IsPaused
    {
        set
        {
            // The counters are looked up at each assignment, so one that is added later isn't
            // affected until the next.
            foreach (var number in FindDescendants<CountingNumber>())
                number.IsPaused = value;
        }
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Checked at each update because the width can change with the layout. The setter returns
        // at once if nothing changed, so the values are only moved when the width crosses the
        // limit; exactly 1000 still counts as wide.
        attackRateView.IsNarrow = critView.IsNarrow = evadeView.IsNarrow = Size.X < Narrow;
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        healthUpgradeView.Setup(viewModel.HealthUpgradeViewModel);
        attackUpgradeView.Setup(viewModel.AttackUpgradeViewModel);
        speedUpgradeView.Setup(viewModel.SpeedUpgradeViewModel);
        detailSkillView.Setup(viewModel.SkillViewModel);
    }
}
