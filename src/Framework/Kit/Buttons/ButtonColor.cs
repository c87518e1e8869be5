namespace Brindlefog.Framework;

/// <summary>The shades of a button. Its colour tells what the button is for.</summary>
/// <param name="Light">Highlight on the face.</param>
/// <param name="Top">Upper end of the face's gradient.</param>
/// <param name="Bottom">Lower end of the gradient, and the whole face while pressed.</param>
/// <param name="Lip">The edge below the face.</param>
/// <param name="DisabledFace">The face while disabled.</param>
/// <param name="DisabledLip">The edge while disabled.</param>
public sealed record ButtonColor(SKColor Light, SKColor Top, SKColor Bottom, SKColor Lip, SKColor DisabledFace, SKColor DisabledLip)
{
    /// <summary>Yes, upgrade, more.</summary>
    public static readonly ButtonColor Green = Of(0xc4f59a, 0x86de4f, 0x62bf30, 0x3c8a1e, 0x52695a, 0x35403f);

    /// <summary>No, close.</summary>
    public static readonly ButtonColor Red = Of(0xffc0b8, 0xfb7a72, 0xe6443f, 0xa32a33, 0x72475f, 0x472c47);

    /// <summary>The main action of a screen, and the way back.</summary>
    public static readonly ButtonColor Gold = Of(0xfff3c4, 0xffda62, 0xfdb92e, 0xc77f12, 0x7d6a55, 0x4e3f42);

    /// <summary>Help, watch.</summary>
    public static readonly ButtonColor Blue = Of(0xc3eaff, 0x67c7ff, 0x2f9ff0, 0x1d6fb8, 0x48668c, 0x2d3f66);

    /// <summary>Later, settings.</summary>
    public static readonly ButtonColor Grey = Of(0xbdb4d6, 0x877da9, 0x655c82, 0x453c66, 0x4c4270, 0x352a57);

    static ButtonColor Of(uint light, uint top, uint bottom, uint lip, uint disabledFace, uint disabledLip) => new(
        Palette.Color(light), Palette.Color(top), Palette.Color(bottom),
        Palette.Color(lip), Palette.Color(disabledFace), Palette.Color(disabledLip));
}
