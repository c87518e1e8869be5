namespace Brindlefog;

/// <summary>Checks everything that the code relies on in one section of the configuration.</summary>
interface ISectionCheck
{
    void Check(ConfigData config, Findings findings);
}
