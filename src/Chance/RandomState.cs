namespace Engine;

/// <summary>The state of a generator. Restoring it repeats the same numbers.</summary>
public readonly record struct RandomState(uint A, uint B, uint C, uint D);
