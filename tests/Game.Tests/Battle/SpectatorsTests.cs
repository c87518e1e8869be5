/*
 * Checks how the joy of the two groups of fans, -1 and 1, follows the lead in a fight. The Watch
 * helper feeds one Spectators object in small time steps, so each call goes on from the joy that
 * the calls before it have left.
 */
namespace Brindlefog.Tests;

public sealed class SpectatorsTests
{
    readonly Spectators spectators = new();

    [Fact]
    public void If_one_squad_clearly_leads_only_its_fans_cheer()
    {
        Watch(lead: 0);
        Assert.Equal(spectators.JoyOf(-1), spectators.JoyOf(1));
        Watch(lead: .5f);
        Assert.True(spectators.JoyOf(-1) > .95f && spectators.JoyOf(1) < .05f);
        Watch(lead: -.5f);
        Assert.True(spectators.JoyOf(1) > .95f && spectators.JoyOf(-1) < .05f);
    }

    [Fact]
    public void Spectators_stop_cheering_for_a_moment_when_a_unit_dies()
    {
        Watch(lead: .5f);
        // Going from 10 living units to 9 is the death. One second later the joy is still gone,
        // and three more seconds with 9 units bring it back.
        Watch(lead: .5f, livingUnits: 9, seconds: 1);
        Assert.True(spectators.JoyOf(-1) < .05f);
        Watch(lead: .5f, livingUnits: 9);
        Assert.True(spectators.JoyOf(-1) > .95f);
    }

    void Watch(float lead, int livingUnits = 10, float seconds = 3)
    {
        for (; seconds > 0; seconds -= .05f)
            spectators.Watch(0, lead, livingUnits, .05f);
    }
}
