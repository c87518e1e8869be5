/*
 * Lists the wave shapes, one of which each Tone carries.
 */
namespace Engine;

enum Waveform
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise,
}
