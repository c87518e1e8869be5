namespace Engine;

/// <summary>Converts the elapsed fraction of the time to the fraction of the way, both from 0 to 1. The way may overshoot.</summary>
public delegate float Easing(float time);
