namespace Brindlefog;

/// <summary>What those around a battlefield make of the fight: some can't take their eyes off it, others are for one side.</summary>
public sealed class Spectators
{
    /// <summary>So much more of its life has a squad that clearly leads.</summary>
    const float Lead = .15f;

    /// <summary>So long nobody moves when somebody has fallen, in seconds.</summary>
    const float Gasp = 1.2f;

    /// <summary>As long as both may win.</summary>
    const float Hope = .35f;

    float ownJoy = Hope, otherJoy = Hope, gasping;
    int standing;

    /// <summary>Where they look, from -1 at the left to 1.</summary>
    public float Attention { get; private set; }

    /// <summary>From 0 to 1.</summary>
    /// <param name="side">-1 for the fans of the player, 1 for those of the others.</param>
    public float JoyOf(int side) => side < 0 ? ownJoy : otherJoy;

    /// <param name="place">Where most of the fight happens, from -1 to 1.</param>
    /// <param name="lead">How much more of its life the player's squad has left than the other, from -1 to 1.</param>
    /// <param name="standing">So many are still on their feet.</param>
    public void Watch(float place, float lead, int standing, float seconds)
    {
        gasping = standing < this.standing ? Gasp : gasping - seconds;
        this.standing = standing;
        Attention += (place - Attention) * Math.Min(1, 2 * seconds);
        ownJoy += (JoyAt(lead) - ownJoy) * Math.Min(1, 5 * seconds);
        otherJoy += (JoyAt(-lead) - otherJoy) * Math.Min(1, 5 * seconds);
    }

    float JoyAt(float lead) => gasping > 0 || lead < -Lead ? 0 : lead > Lead ? 1 : Hope;
}
