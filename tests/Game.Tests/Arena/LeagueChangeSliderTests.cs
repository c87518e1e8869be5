/*
 * Checks that the player's picture in the league slider stays put while the slider is hidden and
 * makes its move once it is shown.
 */
namespace Brindlefog.Tests;

public sealed class LeagueChangeSliderTests
{
    /// <summary>The arena may be hidden when the server reports the result of a fight.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_players_picture_moves_to_its_new_rank_only_while_the_slider_is_visible(bool isHidden)
    {
        using var stage = new TestStage();
        var slider = new LeagueChangeSliderUI { Size = new(1000, 56) };
        slider.Setup(new(.2f, .1f, 2, hasRank: true));
        stage.Show(slider);
        var picture = slider.FindDescendants<PlayerPicture>().Single();
        var startX = picture.CanvasCenter.X;

        slider.Active = !isHidden;
        slider.Setup(new(.2f, .3f, 2, hasRank: true));
        slider.Setup(new(.2f, .6f, 2, hasRank: true));
        stage.Wait(1);
        slider.Active = true;
        stage.Step();
        // If hidden, the picture has hardly left its start after the first visible frame;
        // otherwise it is already on its way.
        Assert.Equal(isHidden, picture.CanvasCenter.X < startX + 10);
        stage.Wait(1);
        // The target moved from .1 to .6, half of the width the picture can travel.
        Assert.Equal(startX + .5f * (1000 - picture.Size.X), picture.CanvasCenter.X, 1f);
    }
}
