using System.Globalization;

namespace Brindlefog;

/// <summary>A volume slider from 0 to 10, with its name and value.</summary>
sealed class VolumeSliderUI : Column
{
    readonly KnobSlider slider;
    readonly DynamicFont number;

    public VolumeSliderUI(string key) : base(8)
    {
        Align = Alignment.Stretch;
        Children =
        [
            new Row
            {
                Children =
                [
                    new DynamicFont(FontStyle.Description, key),
                    new Node { Grow = 1 },
                    (number = new DynamicFont(FontStyle.Digits)),
                ],
            },
            (slider = new KnobSlider { Max = Settings.MaxVolume, Step = .1f }),
        ];
        slider.Changed = volume =>
        {
            var previousText = number.Text;
            ShowNumber();
            Changed?.Invoke(volume);
            // Lets the player hear the volume, once for each number.
            if (number.Text != previousText)
                ButtonSFX.Play(ButtonSFX.SoundType.Close);
        };
    }

    /// <summary>Called when the player moves the knob.</summary>
    public Action<float>? Changed { get; set; }

    public float Volume
    {
        set
        {
            slider.SetWithoutNotify(value);
            ShowNumber();
        }
    }

    void ShowNumber() => number.SetLocalizedText(((int)slider.Value).ToString(CultureInfo.InvariantCulture));
}
