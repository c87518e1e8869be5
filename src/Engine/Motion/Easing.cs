namespace Engine;

/// <summary>Converts the elapsed fraction of the time to the progress of the animation, both from 0 to 1. The progress may overshoot.</summary>
public delegate float Easing(float time);
