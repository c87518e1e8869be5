namespace Brindlefog;

/// <summary>What became of a blow. The figure of the unit turns it into floating numbers.</summary>
/// <param name="Amount">The health that was really lost.</param>
/// <param name="Evaded">Also when the unit may not die and the blow would have killed it.</param>
public readonly record struct DamageTakenNotification(float Amount, bool WasCrit, bool Evaded, bool Missed);
