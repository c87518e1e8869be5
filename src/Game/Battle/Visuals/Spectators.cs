namespace Brindlefog;

/// <summary>How the spectators of a fight react: where they look, and how much the fans of each side cheer.</summary>
public sealed class Spectators
{
    /// <summary>A squad clearly leads if its fraction of health is larger by this.</summary>
    const float ClearLead = .15f;

    /// <summary>Seconds for which nobody cheers after a unit has died.</summary>
    const float SilenceTime = 1.2f;

    /// <summary>How much both sides cheer while nobody leads.</summary>
    const float NeutralJoy = .35f;

    float ownJoy = NeutralJoy, enemyJoy = NeutralJoy, remainingSilence;
    int livingUnits;

    /// <summary>Where they look, from -1 (left) to 1 (right).</summary>
    public float Attention { get; private set; }

    /// <summary>From 0 to 1.</summary>
    /// <param name="side">-1 for the player's fans, 1 for the enemy's.</param>
    public float JoyOf(int side) => side < 0 ? ownJoy : enemyJoy;

    /// <param name="position">Where most of the fight happens, from -1 to 1.</param>
    /// <param name="lead">The player's fraction of health minus the enemy's, from -1 to 1.</param>
    /// <param name="livingUnits">The number of living units.</param>
    public void Watch(float position, float lead, int livingUnits, float seconds)
    {
        remainingSilence = livingUnits < this.livingUnits ? SilenceTime : remainingSilence - seconds;
        this.livingUnits = livingUnits;
        Attention += (position - Attention) * Math.Min(1, 2 * seconds);
        ownJoy += (GetTargetJoy(lead) - ownJoy) * Math.Min(1, 5 * seconds);
        enemyJoy += (GetTargetJoy(-lead) - enemyJoy) * Math.Min(1, 5 * seconds);
    }

    float GetTargetJoy(float lead) => remainingSilence > 0 || lead < -ClearLead ? 0 : lead > ClearLead ? 1 : NeutralJoy;
}
