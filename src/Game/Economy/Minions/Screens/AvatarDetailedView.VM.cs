/*
 * Holds the state of a minion's detail screen: which tab is open and which of the three tabs shows
 * an alert. The constructor creates one view model for the card and one for each tab, then binds
 * to the minion and its artefact slots, so that their changes end in UpdateAlerts. Tab changes go
 * through Show, which also decides when news counts as seen. Close marks the minion as viewed
 * before it navigates back, and onDispose undoes the bindings.
 */
namespace Brindlefog;

public sealed partial class AvatarDetailedView
{
    public enum Tab { Stats, Artefacts, Specials }

    [VMView<AvatarDetailedView>]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly PropertyBinding binding;

        /// <param name="armoury">The list of unworn artefacts, shared by all minions.</param>
        public VM(
            Avatars avatars, IAvatar avatar, Artefacts artefacts, ArmouryView.VM armoury, Currencies currencies, IViews views, Tab openTab = Tab.Stats)
        {
            (Avatar, this.views, OpenTab) = (avatar, views, openTab);
            CardViewModel = own(new DetailCardView.VM(avatars, avatar, currencies));
            StatViewModel = own(new DetailStatView.VM(avatar, currencies, avatars.AvatarGenerator));
            InventoryViewModel = own(new AvatarInventoryView.VM(avatar, artefacts, currencies, armoury, views));
            SpecialViewModel = own(new DetailsSpecialView.VM(avatar, avatars.AvatarGenerator, currencies, views));

            // An evolution raises the skills alert unless that tab is already open. The minion
            // keeps no such flag, so UpdateAlerts can't restore this alert; it lives only here
            // until Show or Close clears it.
            binding = new PropertyBinding(_ => UpdateAlerts()).Register(nameof(IAvatar.EvolutionLevel), () =>
            {
                IsSpecialAlertVisible = OpenTab != Tab.Specials;
                UpdateAlerts();
            });
            binding.Bind(avatar);
            foreach (var slot in avatar.ArtefactSlots)
                binding.Bind(slot);
            UpdateAlerts();
        }

        public IAvatar Avatar { get; }

        public DetailCardView.VM CardViewModel { get; }

        public DetailStatView.VM StatViewModel { get; }

        public AvatarInventoryView.VM InventoryViewModel { get; }

        public DetailsSpecialView.VM SpecialViewModel { get; }

        public Tab OpenTab { get; private set => setProperty(ref field, value); }

        /// <summary>True if the minion can evolve and the player hasn't looked at it since.</summary>
        public bool IsStatsAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>True if a slot can be bought that the player hasn't looked at yet.</summary>
        public bool IsArtefactAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>True after an evolution, until the player opens the skills or leaves the screen.</summary>
        public bool IsSpecialAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Opens the screen after a click on the minion's card.</summary>
        public void Open()
        {
            // Goes through Show, so a screen last left on the artefacts tab marks the minion as
            // viewed here. It also overrides the tab given to the constructor.
            ShowStats();
            views.NavigateTo(this);
            Sounds.Play("ClickOpen");
        }

        public void ShowStats() => Show(Tab.Stats);

        public void ShowArtefacts() => Show(Tab.Artefacts);

        public void ShowSpecials() => Show(Tab.Specials);

        public void Show(Tab tab)
        {
            // Must be read before OpenTab changes, or the check below would compare the new tab
            // with itself and never mark anything as viewed.
            var previousTab = OpenTab;
            OpenTab = tab;
            if (tab == Tab.Specials)
                IsSpecialAlertVisible = false;
            // News about slots counts as seen on leaving the artefacts tab, not on opening it, so
            // the alert stays while the player looks. Artefacts to Stats marks it, Artefacts to
            // Artefacts or Stats to Specials doesn't.
            if (previousTab == Tab.Artefacts && tab != previousTab)
                Avatar.MarkAsViewed();
        }

        public override void Close()
        {
            Avatar.MarkAsViewed();
            IsSpecialAlertVisible = false;
            views.NavigateBack(this);
        }

        protected override void onDispose()
        {
            // Mirrors the bindings of the constructor: the minion first, then each of its slots.
            binding.Free(Avatar);
            foreach (var slot in Avatar.ArtefactSlots)
                binding.Free(slot);
        }

        void UpdateAlerts()
        {
            IsStatsAlertVisible = Avatar.IsNewlyEvolvable;
            IsArtefactAlertVisible = Avatar.HasNewArtefactSlot;
        }
    }
}
