/*
 * Groups promo codes by their normalized form, so that spellings which count as the same code meet
 * in one group, and tests each group's code, its dates and its rewards.
 */
namespace Brindlefog;

sealed class PromoCodesCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        foreach (var codes in config.PromoCodes.PromoCodes.GroupBy(entry => PromoCodes.NormalizeCode(entry.Code)))
        {
            var entry = $"promoCodes, {codes.First().Code}";
            findings.Require(codes.Key.Length > 0 && codes.Key.Trim() == codes.Key, entry, "code must not be empty, and must not begin or end with a space");
            findings.Require(codes.Count() == 1, entry, "code must not be used twice, because upper and lower case make no difference");
            foreach (var code in codes)
            {
                // DateTime.MinValue, the default of the type, doesn't count as a date. The message
                // quotes the text from the configuration instead.
                findings.Require(code.ExpirationDate > DateTime.MinValue, entry,
                    $"expirationDate must be a date such as 2030-12-31T23:59:59Z, but is '{code.ExpirationText}'");
                RewardCheck.Check(config, findings, entry, code.Reward);
            }
        }
    }
}
