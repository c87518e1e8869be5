/*
 * Shows the artefact and the price, and lets the player cancel or sell. The view model does the
 * actual sale; if it succeeds, this view starts two effects that outlive the popup: souls flying
 * to the currency display, and a copy of the artefact hopping away. The copy belongs to the
 * stage's root and destroys itself at the end.
 */
namespace Brindlefog;

/// <summary>Asks whether to sell an artefact.</summary>
public sealed partial class ArtefactSaleView : Popup<ArtefactSaleView.VM>
{
    /// <summary>More flying souls can't be told apart.</summary>
    const int MaxSouls = 24;

    readonly DepartingArtefact departingArtefact = new() { PinnedTo = Anchors.Top, Pivot = new(.5f, 0), Position = new(0, 22) };
    readonly DynamicFont question;

    public ArtefactSaleView() : base(LC.ARTEFACTS_POPUP_SELL_TITLE)
    {
        Frame.IsSmall = true;
        Frame.Add(departingArtefact);
        Content = new Column(40)
        {
            Padding = new(44, 24, 44, 0),
            Children =
            [
                (question = new DynamicFont(FontStyle.Description) { Horizontal = HorizontalAlignment.Center, MaxSize = new(760, float.PositiveInfinity) }),
                new Row(Metrics.Gap)
                {
                    Justify = Alignment.Center,
                    Children =
                    [
                        new TextButton(ButtonColor.Red, LC.POPUP_BUTTON_CANCEL, () => ViewModel.Close())
                        {
                            MinSize = new(270, 92), Sound = ButtonSFX.SoundType.Cancel,
                        },
                        new TextButton(ButtonColor.Green, LC.ARTEFACTS_POPUP_BUTTON_SELL, Sell) { MinSize = new(270, 92) },
                    ],
                },
            ],
        };
        Observe(vm => question.Text = vm.Question);
        Observe(vm => departingArtefact.Artefact.Show(vm.Artefact.BaseType, vm.Artefact.Rarity));
    }

    /// <summary>The artefact hops away to the right while the souls fly to the wallet.</summary>
    void Sell()
    {
        // Read both before the sale, because selling closes this popup and may detach it from the
        // stage.
        var (root, price) = (Stage!.Root, ViewModel.Price);
        if (!ViewModel.Sell())
            return;
        // A price of 10 sends 10 souls, and one of 5000 sends 24. Taking the minimum first also
        // keeps the cast from long to int in range. Without an active currency display the flight
        // is left out, but the sale stands.
        root.FindDescendants<CurrencyUI>(onlyActive: true).FirstOrDefault()?.AnimateSoulIncrease(departingArtefact, (int)Math.Min(price, MaxSouls));
        // This popup closes, so a copy hops away.
        var departing = new DepartingArtefact { ZIndex = Layers.FlyingCoins };
        // Takes over the picture already shown, so the copy looks the same without looking it up
        // by type and rarity.
        departing.Artefact.Picture = departingArtefact.Artefact.Picture;
        root.Add(departing);
        departing.HopAway(departingArtefact.CanvasPosition);
    }

    /// <summary>The artefact with a travelling bundle.</summary>
    sealed class DepartingArtefact : Node
    {
        const int Hops = 6;

        /// <summary>Seconds.</summary>
        const double HopTime = .17, FadeTime = 2.5 * HopTime;

        public DepartingArtefact()
        {
            Size = new(200);
            // The copy crosses the screen above other nodes, so it must not catch clicks meant for
            // them.
            IgnoresPointer = true;
            Children =
            [
                new Image("minion/bundle") { PinnedTo = Anchors.TopRight, Position = new(76, 10) },
                (Artefact = new ArtefactPicture { PinnedTo = Anchors.Fill }),
            ];
        }

        public ArtefactPicture Artefact { get; }

        /// <summary>Hops to the right, fades out and is destroyed.</summary>
        public void HopAway(Vector2 from)
        {
            CanvasPosition = from;
            var sequence = new Sequence(this);
            for (var hop = 1; hop <= Hops; hop++)
            {
                // Measured from the start and not from the previous landing: hop 1 ends 130 to the
                // right, hop 6 ends 780 to the right.
                var landing = from + new Vector2(130 * hop, 0);
                // The first half of a hop slows down towards its turning point, midway between two
                // landings, and the second half speeds up towards the landing. The tilt changes
                // sides with each hop: -6 on odd ones, 6 on even ones.
                sequence.Append(this.FlyTo(landing + new Vector2(-65, 46), HopTime / 2, Ease.OutQuad))
                    .Join(this.RotateTo(hop % 2 == 0 ? 6 : -6, HopTime / 2));
                sequence.Append(this.FlyTo(landing, HopTime / 2, Ease.InQuad));
            }
            // Six hops take 1.02 seconds and the fade takes 0.425, so the fade starts at 0.595 and
            // ends with the last landing. Changing the number of hops or their time moves the fade
            // along.
            sequence.Insert(Hops * HopTime - FadeTime, this.FadeTo(0, FadeTime)).Call(Destroy).InRealTime().Start();
        }
    }
}
