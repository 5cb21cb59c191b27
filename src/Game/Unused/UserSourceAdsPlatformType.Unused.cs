/*
 * Numbers advertising sources from 0, so an unset value reads as Unknown.
 */
namespace Quorvane.Game;

public enum UserSourceAdsPlatformType
{
    Unknown, AdSourceA, Baidu, Tiktok, Bilibili, NoReportingUser,
}
