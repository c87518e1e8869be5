namespace Brindlefog;

public sealed partial class ArtefactOverview
{
    public sealed class VM : ViewModel
    {
        readonly Avatars avatars;
        readonly Artefacts artefacts;
        readonly Func<Artefact, IAvatar?, ArtefactWithCardView.VM> makeEntry;
        readonly PropertyBinding wearers;
        IReadOnlyList<IAvatar> followed = [];

        /// <param name="detailsOf">Returns a minion's detail screen. The provider disposes it.</param>
        public VM(Avatars avatars, Artefacts artefacts, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        {
            (this.avatars, this.artefacts) = (avatars, artefacts);
            makeEntry = (artefact, avatar) => new(artefact, avatar, artefacts, currencies, detailsOf, views);
            wearers = new PropertyBinding().Register("Artefact", change => Remove(change.OldValue<Artefact?>()));
            artefacts.OnItemAdded += Append;
            artefacts.OnItemRemoved += Remove;
        }

        /// <summary>Worn ones first, then the others by descending level.</summary>
        public IReadOnlyList<ArtefactWithCardView.VM> ArtefactViewModels { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Sorts the list. While it is shown it isn't sorted again, so that no entry moves after an upgrade.</summary>
        public override void Resume()
        {
            // Reuse the entries of artefacts that have the same wearer as before.
            var old = ArtefactViewModels.ToDictionary(entry => (entry.Artefact, entry.Avatar));
            ArtefactViewModels =
            [
                .. from avatar in avatars.AllAvatars from artefact in avatar.Artefacts select Find(artefact, avatar),
                .. artefacts.AllArtefacts.OrderByDescending(artefact => artefact.Level).Select(artefact => Find(artefact, null)),
            ];
            foreach (var gone in old.Values)
                gone.Dispose();
            BindWearers([.. avatars.AllAvatars]);

            ArtefactWithCardView.VM Find(Artefact artefact, IAvatar? avatar) =>
                old.Remove((artefact, avatar), out var entry) ? entry : makeEntry(artefact, avatar);
        }

        protected override void onDispose()
        {
            artefacts.OnItemAdded -= Append;
            artefacts.OnItemRemoved -= Remove;
            BindWearers([]);
            foreach (var entry in ArtefactViewModels)
                entry.Dispose();
        }

        void BindWearers(IReadOnlyList<IAvatar> minions)
        {
            foreach (var avatar in followed)
                wearers.Free(avatar);
            followed = minions;
            foreach (var avatar in followed)
                wearers.Bind(avatar);
        }

        void Append(Artefact artefact, int index) => ArtefactViewModels = [.. ArtefactViewModels, makeEntry(artefact, null)];

        void Remove(Artefact? artefact)
        {
            if (ArtefactViewModels.FirstOrDefault(entry => entry.Artefact == artefact) is not { } gone)
                return;
            ArtefactViewModels = [.. ArtefactViewModels.Where(entry => entry != gone)];
            gone.Dispose();
        }
    }
}
