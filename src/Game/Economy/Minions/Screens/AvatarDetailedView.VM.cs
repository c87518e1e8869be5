namespace Brindlefog;

public sealed partial class AvatarDetailedView
{
    public enum Tab { Stats, Artefacts, Specials }

    [VMView<AvatarDetailedView>]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly PropertyBinding news;

        /// <param name="avatars">Get the copy when it is split.</param>
        /// <param name="avatar">Whom it shows.</param>
        /// <param name="artefacts">What it could wear.</param>
        /// <param name="armoury">The list of that.</param>
        /// <param name="wallet">Pays.</param>
        /// <param name="views">The way back.</param>
        /// <param name="opensWith">The tab that is open at first.</param>
        public VM(
            Avatars avatars, IAvatar avatar, Artefacts artefacts, ArmouryView.VM armoury, Currencies wallet, IViews views, Tab opensWith = Tab.Stats)
        {
            (Avatar, this.views, OpenTab) = (avatar, views, opensWith);
            CardViewModel = own(new DetailCardView.VM(avatars, avatar, wallet));
            StatViewModel = own(new DetailStatView.VM(avatar, wallet, avatars.AvatarGenerator));
            InventoryViewModel = own(new AvatarInventoryView.VM(avatar, artefacts, wallet, armoury, views));
            SpecialViewModel = own(new DetailsSpecialView.VM(avatar, avatars.AvatarGenerator, wallet, views));

            news = new PropertyBinding(_ => UpdateAlerts()).Register(nameof(IAvatar.EvolutionLevel), () =>
            {
                IsSpecialAlertVisible = OpenTab != Tab.Specials;
                UpdateAlerts();
            });
            news.Bind(avatar);
            foreach (var slot in avatar.ArtefactSlots)
                news.Bind(slot);
            UpdateAlerts();
        }

        public IAvatar Avatar { get; }

        public DetailCardView.VM CardViewModel { get; }

        public DetailStatView.VM StatViewModel { get; }

        public AvatarInventoryView.VM InventoryViewModel { get; }

        public DetailsSpecialView.VM SpecialViewModel { get; }

        public Tab OpenTab { get; private set => setProperty(ref field, value); }

        /// <summary>It can evolve, and nobody has looked at it since.</summary>
        public bool IsStatsAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>There is a slot to be had that nobody has looked at yet.</summary>
        public bool IsArtefactAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>It has evolved: there is a skill to choose.</summary>
        public bool IsSpecialAlertVisible { get; private set => setProperty(ref field, value); }

        /// <summary>For whoever has clicked its card.</summary>
        public void Open()
        {
            ShowStats();
            views.NavigateTo(this);
            Sounds.Play("ClickOpen");
        }

        public void ShowStats() => Show(Tab.Stats);

        public void ShowArtefacts() => Show(Tab.Artefacts);

        public void ShowSpecials() => Show(Tab.Specials);

        public void Show(Tab tab)
        {
            var left = OpenTab;
            OpenTab = tab;
            if (tab == Tab.Specials)
                IsSpecialAlertVisible = false;
            if (left == Tab.Artefacts && tab != left)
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
            news.Free(Avatar);
            foreach (var slot in Avatar.ArtefactSlots)
                news.Free(slot);
        }

        void UpdateAlerts()
        {
            IsStatsAlertVisible = Avatar.IsNewlyEvolvable;
            IsArtefactAlertVisible = Avatar.HasNewArtefactSlot;
        }
    }
}
