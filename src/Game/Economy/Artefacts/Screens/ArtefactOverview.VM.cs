namespace Brindlefog;

public sealed partial class ArtefactOverview
{
    public sealed class VM : ViewModel
    {
        readonly Avatars avatars;
        readonly Artefacts artefacts;
        readonly Func<Artefact, IAvatar?, ArtefactWithCardView.VM> createEntry;
        readonly PropertyBinding wearerBinding;
        IReadOnlyList<IAvatar> boundWearers = [];

        /// <param name="detailsOf">Returns a minion's detail screen, which isn't disposed here.</param>
        public VM(Avatars avatars, Artefacts artefacts, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        {
            (this.avatars, this.artefacts) = (avatars, artefacts);
            createEntry = (artefact, avatar) => new(artefact, avatar, artefacts, currencies, detailsOf, views);
            // An artefact that is sold while a minion wears it leaves its slot.
            wearerBinding = new PropertyBinding().Register(nameof(ArtefactSlot.Artefact), change => Remove(change.OldValue<Artefact?>()));
            artefacts.OnItemAdded += Append;
            artefacts.OnItemRemoved += Remove;
        }

        /// <summary>Worn ones first, then the others by descending level.</summary>
        public IReadOnlyList<ArtefactWithCardView.VM> ArtefactViewModels { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Sorts the list. While it is shown it isn't sorted again, so that no entry moves after an upgrade.</summary>
        public override void Resume()
        {
            // Reuse the entries of artefacts that have the same wearer as before.
            var unused = ArtefactViewModels.ToDictionary(entry => (entry.Artefact, entry.Avatar));
            ArtefactViewModels =
            [
                .. from avatar in avatars.AllAvatars from artefact in avatar.Artefacts select GetEntry(artefact, avatar),
                .. artefacts.AllArtefacts.OrderByDescending(artefact => artefact.Level).Select(artefact => GetEntry(artefact, avatar: null)),
            ];
            foreach (var entry in unused.Values)
                entry.Dispose();
            BindWearers([.. avatars.AllAvatars]);

            ArtefactWithCardView.VM GetEntry(Artefact artefact, IAvatar? avatar) =>
                unused.Remove((artefact, avatar), out var entry) ? entry : createEntry(artefact, avatar);
        }

        protected override void onDispose()
        {
            artefacts.OnItemAdded -= Append;
            artefacts.OnItemRemoved -= Remove;
            BindWearers([]);
            foreach (var entry in ArtefactViewModels)
                entry.Dispose();
        }

        void BindWearers(IReadOnlyList<IAvatar> wearers)
        {
            foreach (var avatar in boundWearers)
                wearerBinding.Free(avatar);
            boundWearers = wearers;
            foreach (var avatar in boundWearers)
                wearerBinding.Bind(avatar);
        }

        void Append(Artefact artefact, int index) => ArtefactViewModels = [.. ArtefactViewModels, createEntry(artefact, null)];

        void Remove(Artefact? artefact)
        {
            if (ArtefactViewModels.FirstOrDefault(entry => entry.Artefact == artefact) is not { } removed)
                return;
            ArtefactViewModels = [.. ArtefactViewModels.Where(entry => entry != removed)];
            removed.Dispose();
        }
    }
}
