namespace Engine;

/// <summary>How a movement spends its time: from the share of the time that has passed to the share of the way, both 0 to 1.</summary>
public delegate float Easing(float time);
