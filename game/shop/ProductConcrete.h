#pragma once

#include <boost/describe/class.hpp>
#include <string>

// A product of the shop's catalogue.
struct ProductConcrete
{
    std::string id;
};
BOOST_DESCRIBE_STRUCT(ProductConcrete, (), (id))
