namespace Brindlefog;

/// <summary>The outcome of an attack, which the unit's figure shows as a floating number.</summary>
/// <param name="Amount">The damage after reduction; 0 if the unit lost no health. Can be more than the health that was left.</param>
/// <param name="Evaded">Also true if the attack would have killed a unit that can't die.</param>
public readonly record struct DamageTakenNotification(float Amount, bool WasCrit, bool Evaded, bool Missed);
