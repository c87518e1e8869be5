/*
 * Lays out a picture with steam beside a description and a clock row, whose label repeats the view
 * model's TimerText.
 */
namespace Brindlefog;

/// <summary>Shown while there is no event, with the time until the next one.</summary>
public sealed partial class WeeklyQuestsWaitPopup : Popup<WeeklyQuestsWaitPopup.VM>
{
    /// <summary>
    /// Assigned in the middle of the Content expression, which makes the same label both a child of
    /// the clock row and reachable for later text changes.
    /// </summary>
    readonly DynamicFont time;

    public WeeklyQuestsWaitPopup() : base(LC.WEEKLYQUEST_TITLE)
    {
        Content = new Row(20)
        {
            Children =
            [
                new Node
                {
                    Size = new(450, 468),
                    Children =
                    [
                        new Image("weekly/oven") { PinnedTo = Anchors.Fill },
                        new ParticleNode("steam") { IsReusable = false, PinnedTo = Anchors.TopLeft, Position = new(384, -40) },
                    ],
                },
                new Column(30)
                {
                    Align = Alignment.Start,
                    Children =
                    [
                        new DynamicFont(FontStyle.Description, LC.WEEKLYQUEST_POPUP_DESCRIPTION)
                        {
                            FontSize = 36, Width = 400, Horizontal = HorizontalAlignment.Left,
                        },
                        new Row(18) { Children = [new Icon("clock", 84), (time = new DynamicFont(FontStyle.Title1) { FontSize = 68, Color = Palette.Gold })] },
                    ],
                },
            ],
        };
        // Has to stay below the Content assignment: the lambda writes to the label created there,
        // and the field is null until then.
        Observe(vm => time.Text = vm.TimerText);
    }
}
