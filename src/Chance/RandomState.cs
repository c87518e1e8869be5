namespace Engine;

/// <summary>Where a generator stands. Restoring it makes the generator go on with the same numbers.</summary>
public readonly record struct RandomState(uint A, uint B, uint C, uint D);
