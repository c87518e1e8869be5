namespace Brindlefog;

/// <summary>An offer after a lost fight. A minion of the squad lies beaten beside the shopkeeper.</summary>
public sealed class ShopLoserPopupUI() : OfferPopup<ShopLoserPopupUI.VM>(hasTimer: false)
{
    readonly Image stars = new("fight/on-stun") { Width = 130, IgnoresPointer = true };
    FigureNode? defeatedFigure;

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        defeatedFigure?.Destroy();
        stars.Active = viewModel.DefeatedMinion is not null;
        if (viewModel.DefeatedMinion is not { } minion)
            return;
        defeatedFigure = new FigureNode(Figures.Find(minion.Name, minion.EvolutionLevel))
        {
            Size = new(250, 200), Pivot = new(.5f), Rotation = 80, IgnoresPointer = true,
        };
        Stall.Add([defeatedFigure.At(206, 908), stars.At(78, 822)]);
    }

    [VMView<ShopLoserPopupUI>(IsOverlay = true)]
    public sealed class VM : OfferPopupVM
    {
        VM(SpecialShopItem offer, Avatars avatars, Currencies currencies, IViews views) : base(views)
        {
            Offer = new(offer, isFeatured: true, avatars, currencies, ShopDude);
            DefeatedMinion = avatars.RaidAvatars.FirstOrDefault();
        }

        /// <summary>The minion beside the shopkeeper. Null if the squad is empty.</summary>
        public IAvatar? DefeatedMinion { get; }

        public override SpecialShopItemUI.VM Offer { get; protected set; }

        /// <summary>Chooses a random offer. Null if there is none.</summary>
        public static VM? Create(Shop shop, Avatars avatars, Currencies currencies, IViews views)
        {
            var offers = shop.AllLoserShopItems.ToList();
            return offers.Count == 0 ? null : new(offers[RandomGenerator.Shared.Range(0, offers.Count)], avatars, currencies, views);
        }

        /// <summary>The offer is made only once: the popup closes even if the player doesn't pay in the end.</summary>
        public override void Purchase()
        {
            if (!Offer.LacksTrophies)
                Close();
            base.Purchase();
        }
    }
}
