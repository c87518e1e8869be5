/*
 * Builds one toggle view model per squad index and shows them in a row. The row's view model owns
 * the toggles, so it passes Resume and disposal on to them.
 */
namespace Brindlefog;

/// <summary>The banners of the four squads.</summary>
public sealed class RaidSquadSelectionUI : View<RaidSquadSelectionUI.VM>
{
    readonly ListView<RaidSquadToggle, RaidSquadToggle.VM> toggles;

    public RaidSquadSelectionUI()
    {
        Children = [new Row(-2) { Children = [(toggles = new(() => new()))] }];
        Observe(vm => toggles.Setup(vm.SquadTogglesVMs));
    }

    public sealed class VM(Avatars avatars, Action? explainLock = null) : ViewModel
    {
        /// <summary>
        /// Every index below this needs a picture in RaidSquadToggle.PictureNames, which has four
        /// entries.
        /// </summary>
        const int SquadCount = 4;

        public IReadOnlyList<RaidSquadToggle.VM> SquadTogglesVMs { get; } =
            [.. Enumerable.Range(0, SquadCount).Select(index => new RaidSquadToggle.VM(index, avatars, explainLock))];

        public override void Resume()
        {
            foreach (var toggle in SquadTogglesVMs)
                toggle.Resume();
        }

        protected override void onDispose()
        {
            foreach (var toggle in SquadTogglesVMs)
                toggle.Dispose();
        }
    }
}
