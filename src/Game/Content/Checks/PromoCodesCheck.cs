namespace Brindlefog;

sealed class PromoCodesCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        foreach (var codes in config.PromoCodes.PromoCodes.GroupBy(entry => PromoCodes.NormalizeCode(entry.Code)))
        {
            var entry = $"promoCodes, {codes.First().Code}";
            findings.Require(codes.Key.Length > 0 && codes.Key.Trim() == codes.Key, entry, "isn't empty and has no spaces around it");
            findings.Require(codes.Count() == 1, entry, "is worth one thing only, because upper and lower case make no difference");
            foreach (var code in codes)
            {
                findings.Require(code.ExpirationDate > DateTime.MinValue, entry, $"has a last moment like 2030-12-31T23:59:59Z, not \"{code.ExpirationText}\"");
                RewardCheck.Check(config, findings, entry, code.Reward);
            }
        }
    }
}
