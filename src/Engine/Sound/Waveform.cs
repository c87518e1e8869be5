namespace Engine.Sound;

enum Waveform
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise,
}
