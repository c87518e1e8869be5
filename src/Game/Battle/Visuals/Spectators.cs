namespace Brindlefog;

/// <summary>How the spectators of a fight react: where they look, and how much the fans of each side cheer.</summary>
public sealed class Spectators
{
    /// <summary>A squad clearly leads if its share of health is larger by this.</summary>
    const float Lead = .15f;

    /// <summary>Seconds for which nobody cheers after a unit has died.</summary>
    const float Gasp = 1.2f;

    /// <summary>How much both sides cheer while nobody leads.</summary>
    const float Hope = .35f;

    float ownJoy = Hope, otherJoy = Hope, gasping;
    int standing;

    /// <summary>Where they look, from -1 (left) to 1 (right).</summary>
    public float Attention { get; private set; }

    /// <summary>From 0 to 1.</summary>
    /// <param name="side">-1 for the player's fans, 1 for the enemy's.</param>
    public float JoyOf(int side) => side < 0 ? ownJoy : otherJoy;

    /// <param name="place">Where most of the fight happens, from -1 to 1.</param>
    /// <param name="lead">The player's share of health minus the enemy's, from -1 to 1.</param>
    /// <param name="standing">The number of living units.</param>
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
