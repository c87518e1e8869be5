/*
 * Shows the credits in a popup: the title picture, a centred description and two link buttons,
 * stacked in one column. The nested view model holds no data and only handles closing.
 */
namespace Brindlefog;

public sealed class CreditsUI : Popup<CreditsUI.VM>
{
    public CreditsUI() : base(LC.CREDITS_TITLE)
    {
        Frame.HasPeeker = true;
        Content = new Column(Metrics.Gap)
        {
            Padding = new(44, 0, 44, 16),
            Children =
            [
                new Image("title") { Width = 640 },
                new DynamicFont(FontStyle.Description, LC.CREDITS_DESCRIPTION)
                {
                    Horizontal = HorizontalAlignment.Center, MaxSize = new(720, float.PositiveInfinity),
                },
                new Row(16)
                {
                    Children =
                    [
                        new LinkButton(LC.CREDITS_STUDIO, LC.CREDITS_STUDIO_LINK),
                        new LinkButton(LC.CREDITS_PUBLISHER, LC.CREDITS_PUBLISHER_LINK),
                    ],
                },
            ],
        };
    }

    [VMView<CreditsUI>(IsOverlay = true)]
    public sealed class VM(IViews views) : ViewModel
    {
        /// <summary>
        /// Goes back through the views and names itself as the one to leave; the popup isn't
        /// removed here.
        /// </summary>
        public override void Close() => views.NavigateBack(this);
    }
}
