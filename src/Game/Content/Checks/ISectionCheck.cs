namespace Brindlefog;

/// <summary>Everything that the code takes for granted of one section of the configuration, written down once.</summary>
interface ISectionCheck
{
    void Check(ConfigData config, Findings findings);
}
