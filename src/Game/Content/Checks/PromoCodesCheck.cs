namespace Brindlefog;

sealed class PromoCodesCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        foreach (var codes in config.PromoCodes.PromoCodes.GroupBy(entry => PromoCodes.NormalizeCode(entry.Code)))
        {
            var entry = $"promoCodes, {codes.First().Code}";
            findings.Require(codes.Key.Length > 0 && codes.Key.Trim() == codes.Key, entry, "can be typed");
            findings.Require(codes.Count() == 1, entry, "is worth one thing only: it can be used once, in capitals or not");
            foreach (var code in codes)
            {
                findings.Require(code.ExpirationDate > DateTime.MinValue, entry, $"has a last moment like 2030-12-31T23:59:59Z, not \"{code.ExpirationText}\"");
                RewardCheck.Check(config, findings, entry, code.Reward);
            }
        }
    }
}
